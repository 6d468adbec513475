// A sound server of the test's own, with headphones that nobody wears.

#include "engine/audio/SoundServer.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "tests/engine/EngineTest.h"

TEST(SoundServerTest, KnowsWirelessHeadphones) {
  std::string folder = std::filesystem::temp_directory_path() / "sound-XXXXXX";
  ASSERT_TRUE(mkdtemp(folder.data()));
  const std::string socket = folder + "/socket";
  setenv("PULSE_SERVER", ("unix:" + socket).c_str(), 1);
  setenv("PULSE_RUNTIME_PATH", folder.c_str(), 1);
  EXPECT_TRUE(SoundServer::Outputs().empty()) << "there is none yet";

  const pid_t server = fork();
  if (server == 0) {
    const std::string way = "--load=module-native-protocol-unix auth-anonymous=1 socket=" + socket;
    const auto ears = [](const std::string& name, const std::string& properties) {
      return "--load=module-null-sink sink_name=" + name + " sink_properties=\"device.description=" + name +
             " " + properties + "\"";
    };
    const std::string plain = ears("plain", ""), music = ears("music", "device.bus=bluetooth"),
                      calls = ears("calls", "device.bus=bluetooth bluetooth.protocol=headset_head_unit");
    execlp("pulseaudio", "pulseaudio", "-n", "--daemonize=no", "--use-pid-file=no", "--exit-idle-time=-1",
           plain.c_str(), music.c_str(), calls.c_str(), way.c_str(), nullptr);
    _exit(9);
  }
  std::vector<AudioOutput> outputs;
  int status = 0;
  for (int i = 0; i < 500 && outputs.empty() && waitpid(server, &status, WNOHANG) == 0; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    outputs = SoundServer::Outputs();
  }
  const bool isMissing = WIFEXITED(status) && WEXITSTATUS(status) == 9;
  if (!isMissing) kill(server, SIGTERM), waitpid(server, nullptr, 0);
  unsetenv("PULSE_SERVER");
  unsetenv("PULSE_RUNTIME_PATH");
  std::filesystem::remove_all(folder);
  if (isMissing) GTEST_SKIP() << "no PulseAudio here";

  ASSERT_EQ(outputs.size(), 3u);
  EXPECT_EQ(outputs[0].name, "plain");
  EXPECT_EQ(outputs[0].kind, AudioOutputKind::Unknown);
  EXPECT_EQ(outputs[1].kind, AudioOutputKind::BluetoothMusic);
  EXPECT_EQ(outputs[2].kind, AudioOutputKind::BluetoothCalls);
}
