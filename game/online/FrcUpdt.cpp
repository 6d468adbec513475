/*
 * Asks the server for one particular banner and, when the reply has it with a link, covers the
 * screen with a black button that opens it. Check sends the request and picks the banner; SetData
 * builds the cover.
 */
#include "game/online/FrcUpdt.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Desktop.h"
#include "engine/storage/JsonFields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/online/GSHelper.h"

REGISTER(FrcUpdt);

void FrcUpdt::Check() {
  if (GameConfig::IS_CALL_API_REQUEST < 1) return;
  const auto read = [this](const std::string& reply) {
    BannerDataList banners;
    GSHelper::ReadBanners(reply, banners);
    for (const BannerData& banner : banners.list)
      if (banner.adsId == adsId && !banner.url.empty()) return SetData(banner);
  };
  // The empty failure handler leaves the game uncovered when no answer comes. An unusable reply
  // does the same, as the list then stays empty. No backup file is named, so this always goes to
  // the callback server.
  GetRequest(GSHelper::BannerRequest(GSHelper::OwnGameId(), adsId), Bind(read), {});
}

void FrcUpdt::SetData(BannerData banner) {
  // A later reply must not build a second canvas and cover on the same object.
  if (isShown) return;
  DebugLog::Log("Force update " + ToJson(banner).Print());
  Scenes::KeepForever(Object());  // also where another scene is on its way already
  Object()->Add<Canvas>()->sortingOrder = 100;

  SceneObject* cover = SceneObject::Make("Cover", Object());
  // Anchors in opposite corners and no extra size stretch the cover over its whole parent.
  UiRect::Of(*cover).SetAnchors({0, 0}, {1, 1});
  UiRect::Of(*cover).SetSizeDelta({0, 0});
  cover->Add<Image>()->color = {0, 0, 0, 1};
  cover->Add<Button>()->onClick.Add([banner] {
    Desktop::OpenLink(banner.url);
    AnalyticsService::Instance().BannerAdEvents.OnBannerClick(banner.adsId);
  });

  SceneObject* label = SceneObject::Make("Label", cover);
  UiRect::Of(*label).SetSizeDelta({500, 100});
  Text* text = label->Add<Text>();
  text->bestFit = true;
  text->text = Translated("Please download new version!!!");
  isShown = true;
}
