// A sound server of the test's own, with headphones that nobody wears.

#include "engine/audio/SoundServer.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <functional>
#include <thread>

#include "tests/engine/EngineTest.h"

// Starts a PulseAudio process in a temporary folder, switches its default sink and checks that
// SoundServer follows. Where the server doesn't come up, the test is skipped.
TEST(SoundServerTest, OnlyWhereTheSoundGoesCounts) {
  std::string folder = std::filesystem::temp_directory_path() / "sound-XXXXXX";
  // Replaces the X's in `folder` itself, so the socket's path is put together afterwards.
  ASSERT_TRUE(mkdtemp(folder.data()));
  const std::string socket = folder + "/socket";
  // Set before the fork, so that the server, pactl and the client in this process all use the
  // test's folder.
  setenv("PULSE_SERVER", ("unix:" + socket).c_str(), 1);
  setenv("PULSE_RUNTIME_PATH", folder.c_str(), 1);

  const pid_t server = fork();
  if (server == 0) {
    const std::string way = "--load=module-native-protocol-unix auth-anonymous=1 socket=" + socket;
    const auto ears = [](const std::string& name, const std::string& properties) {
      return "--load=module-null-sink sink_name=" + name + " sink_properties=\"device.description=" + name +
             " " + properties + "\"";
    };
    // The sinks differ in their properties, from which the kind of output must be told: no bus,
    // Bluetooth, or Bluetooth with a headset protocol.
    const std::string plain = ears("plain", ""), music = ears("music", "device.bus=bluetooth"),
                      calls = ears("calls", "device.bus=bluetooth bluetooth.protocol=headset_head_unit");
    execlp("pulseaudio", "pulseaudio", "-n", "--daemonize=no", "--use-pid-file=no", "--exit-idle-time=-1",
           plain.c_str(), music.c_str(), calls.c_str(), way.c_str(), nullptr);
    // Reached if pulseaudio can't be run. _exit ends the child without running the exit handlers
    // it shares with the test.
    _exit(9);
  }
  const auto await = [](const std::function<bool()>& test) {
    // Waits up to 500 times 20 milliseconds, ten seconds in all.
    for (int i = 0; i < 500 && !test(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(20));
    return test();
  };
  int status = 0;
  // waitpid gives 0 while the child runs, so the wait also ends when the child does. The socket
  // then tells which of the two happened.
  const bool isUp =
      await([&] { return std::filesystem::exists(socket) || waitpid(server, &status, WNOHANG) != 0; }) &&
      std::filesystem::exists(socket);
  if (isUp) {
    SoundServer ears;
    EXPECT_EQ(ears.Output().name, "") << "nobody waits for the answer";
    int changes = 0;
    const auto goesTo = [&](const std::string& name) {
      return await([&] {
        // Answers are taken in by Step, so it must be called on each try; it reports whether the
        // output changed.
        changes += ears.Step();
        return ears.Output().name == name;
      });
    };
    const auto prefer = [](const std::string& name) {
      return std::system(("pactl set-default-sink " + name).c_str());
    };
    ASSERT_EQ(prefer("plain"), 0);
    EXPECT_TRUE(goesTo("plain"));
    EXPECT_EQ(ears.Output().kind, AudioOutputKind::Unknown);
    // Changes on the way to the first sink don't count; music and calls then make one each.
    changes = 0;
    prefer("music");
    EXPECT_TRUE(goesTo("music"));
    EXPECT_EQ(ears.Output().kind, AudioOutputKind::BluetoothMusic);
    prefer("calls");
    EXPECT_TRUE(goesTo("calls"));
    EXPECT_EQ(ears.Output().kind, AudioOutputKind::BluetoothCalls);
    EXPECT_EQ(changes, 2);
    kill(server, SIGTERM);
    // The server must be gone before Step is asked again.
    waitpid(server, nullptr, 0);
    EXPECT_FALSE(ears.Step()) << "nothing is known of another one";
  }
  unsetenv("PULSE_SERVER");
  unsetenv("PULSE_RUNTIME_PATH");
  std::filesystem::remove_all(folder);
  // Comes after the cleanup because GTEST_SKIP returns from the test.
  if (!isUp) GTEST_SKIP() << "no PulseAudio here";
}
