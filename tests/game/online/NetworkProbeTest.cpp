/*
 * Runs the connection probe against a local server that answers its first pings and then fails, to
 * see that the probe reports the loss and stops.
 */
#include "game/online/NetworkConnectionStatus.h"

#include "engine/scene/SceneObject.h"
#include "tests/game/GameTest.h"
#include "tests/game/online/FakeBackend.h"

class NetworkProbeTest : public GameTest {};

TEST_F(NetworkProbeTest, AFewFailuresInARowSayThatTheNetworkIsGone) {
  FakeBackend server;
  server.Connect();
  server.AddFile("/ping", "pong");
  auto* probe = SceneObject::Make("Probe")->Add<NetworkConnectionStatus>();
  probe->checkNetworkURL = Backend().host + "/ping";
  probe->checkNetworkTime = 1;
  probe->checkNetworkCount = 2;
  probe->SetActive(true);
  const auto until = [this](const std::function<bool()>& test) {
    return FakeBackend::Await([this] { Step(); }, test);
  };
  ASSERT_TRUE(until([&] { return server.Requests().size() == 2; }));
  EXPECT_TRUE(probe->isConnected);
  server.Set(FakeBackend::Fault::ServerError);
  EXPECT_TRUE(until([&] { return !probe->isConnected; }));
  // The server logs a request before it looks at the fault, so failed pings count too: two good
  // ones and two bad ones make four.
  EXPECT_GE(server.Requests().size(), 4u);
  EXPECT_FALSE(probe->active);
}
