// Components of a line or two that scenes put on their objects.

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/assets/PackClasses.h"
#include "engine/core/Random.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/platform/Window.h"
#include "engine/scene/Needs.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/ScrollList.h"
#include "engine/video/VideoScreen.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/widgets/BannerArea.h"

// Tints objects, each in one of its colours.
class RandomColor : public Component {
 public:
  std::vector<Ref<SceneObject>> objects;
  std::vector<Color> colors;

  void RandomColorObject() {
    for (const auto& object : objects) RandomColorObject(object);
  }
  void RandomColorObject(Ref<SceneObject> object) {
    if (!object || colors.empty()) return;
    const Color color = Random::Pick(colors);
    if (auto* graphic = object->Get<Graphic>()) graphic->color = color;
    if (auto* renderer = object->Get<SpriteRenderer>()) renderer->color = color;
  }

  FIELDS(objects, colors)
  ACTIONS(RandomColorObject)
};
REGISTER_FOR_PACKS(RandomColor);

// Sets off the particles of its object, and a sound, when it appears.
class PlayOnEnable : public Component {
 public:
  std::string soundFx;

  void Enable() override {
    if (auto* particles = Get<ParticleSystem>()) particles->Play();
    if (!soundFx.empty()) AudioManager2::Instance()->PlaySFX(soundFx);
  }

  FIELDS(soundFx)
};
REGISTER_FOR_PACKS(PlayOnEnable);

// Hidden with something above it, it stays hidden when that comes back.
class HideOnDisable : public Component {
 public:
  void Disable() override { Object()->SetActive(false); }
};
REGISTER_FOR_PACKS(HideOnDisable);

// Scenery that grows where the main camera sees more than its width.
class FillView : public Component {
 public:
  float width = 13.4f;  // in its own units

  void Wake() override { scale_ = Object()->LocalScale(); }
  void LateFrame() override {
    const Camera* camera = Camera::Main();
    const float drawn = width * std::abs(scale_.x);
    if (camera && drawn > 0)
      Object()->SetLocalScale(scale_ * std::max(1.f, camera->WorldView().width / drawn));
  }

  FIELDS(width)

 private:
  Vec3 scale_;
};
REGISTER_FOR_PACKS(FillView);

// A picture in its own shape: as large as fits into the element above it, or so large that it fills that.
class PictureShape : public Component, public HasNeeds {
 public:
  bool fills = false;

  void LateFrame() override {
    const Ref<Sprite> picture = Get<Image>()->sprite;
    if (!picture || !Object()->Parent()) return;
    const Vec2 room = UiRect::Of(*Object()->Parent()).Size(), size = picture->Size();
    const auto [less, more] = std::minmax({room.x / size.x, room.y / size.y});
    UiRect::Of(*Object()).SetSize(size * (fills ? more : less));
  }

  FIELDS(fills)
  NEEDS(Get<Image>(), Object()->Parent())
};
REGISTER_FOR_PACKS(PictureShape);

// Draws a popup smaller where the screen is lower than it, or its way out would be out of reach.
class NoHigherThanScreen : public Component, public HasNeeds {
 public:
  float around = 110;  // what stands out above and below its element

  void Enable() override { LateFrame(); }
  void LateFrame() override {
    if (!Object()->Parent()) return;
    const float free =
        std::max(0.2f, 1 - 2 * BannerArea::Height() / Screen::Height());  // it is in the middle
    const float room = UiRect::Of(*Object()->Parent()).Size().y * free;
    Object()->SetLocalScale(std::min(1.f, room / (UiRect::Of(*Object()).Size().y + around)));
  }

  FIELDS(around)
  NEEDS(Object()->Parent())
};
REGISTER_FOR_PACKS(NoHigherThanScreen);

// Cuts off its content at its own edges while the window is wide, as other things stand beside it there. Else that
// reaches the edges of the window.
class WideMask : public Component, public HasNeeds {
 public:
  float ratio = 1.6f;  // a window is wide from here on

  void Enable() override { Frame(); }
  void Frame() override { Get<RectMask>()->SetEnabled(Screen::Width() >= ratio * Screen::Height()); }

  FIELDS(ratio)
  NEEDS(Get<RectMask>())
};
REGISTER(WideMask);

// Those of its children that come with it stand around the middle, and stay there when others go.
class MiddleOfChildren : public Component {
 public:
  void Enable() override { isNew_ = true; }
  void LateFrame() override {
    if (!std::exchange(isNew_, false)) return;
    float left = INFINITY, right = -INFINITY;
    for (const SceneObject* child : Object()->Children()) {
      if (!child->IsActive()) continue;
      left = std::min(left, child->LocalPosition().x);
      right = std::max(right, child->LocalPosition().x);
    }
    UiRect& rect = UiRect::Of(*Object());
    if (left <= right) rect.SetAnchoredPosition({-(left + right) / 2, rect.AnchoredPosition().y});
  }

 private:
  bool isNew_ = true;
};
REGISTER_FOR_PACKS(MiddleOfChildren);

// Shows its children while the list around it has no rows.
class ShownWhenEmpty : public Component {
 public:
  void LateFrame() override {
    const bool isEmpty = Object()->Parent()->Get<ScrollList>()->RowCount() == 0;
    for (SceneObject* child : Object()->Children()) child->SetActive(isEmpty);
  }
};
REGISTER(ShownWhenEmpty);

// The touch buttons at both sides of the screen, hidden until a song wants them.
class TapAreaGroupButton : public Component {
 public:
  Ref<SceneObject> groupButtonLeft, groupButtonRight;

  void Wake() override {
    SetGroupLeftActive(false);
    SetGroupRightActive(false);
  }
  void SetGroupLeftActive(bool active) { groupButtonLeft->SetActive(active); }
  void SetGroupRightActive(bool active) { groupButtonRight->SetActive(active); }

  FIELDS(groupButtonLeft, groupButtonRight)
  ACTIONS(SetGroupLeftActive, SetGroupRightActive)
};
REGISTER(TapAreaGroupButton);

// Shows a video over all that the main camera sees.
class AutoSetMainCamera : public Component {
 public:
  Ref<VideoPlayer> videoPlayer;

  void Wake() override {
    if (!videoPlayer) return;
    auto* screen = videoPlayer->Object()->GetOrAdd<VideoScreen>();
    screen->player = videoPlayer;
    screen->camera = Camera::Main();
  }

  FIELDS(videoPlayer)
};
REGISTER_FOR_PACKS(AutoSetMainCamera);

// Shows some objects and hides others while its own is there, and the other way round.
class ObjectDisplayController : public Component {
 public:
  std::vector<Ref<SceneObject>> listObjectsEnable, listObjectsDisable;

  void Enable() override { Switch(true); }
  void Disable() override { Switch(false); }
  void Show() { Object()->SetActive(true); }
  void Hide() { Object()->SetActive(false); }

  FIELDS(listObjectsEnable, listObjectsDisable)
  ACTIONS(Show, Hide)

 private:
  void Switch(bool isHere) {
    for (const auto& object : listObjectsEnable)
      if (object) object->SetActive(isHere);
    for (const auto& object : listObjectsDisable)
      if (object) object->SetActive(!isHere);
  }
};
REGISTER_FOR_PACKS(ObjectDisplayController);
