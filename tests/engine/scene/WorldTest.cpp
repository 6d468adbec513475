/*
 * Takes scene objects through their whole life and checks which callbacks come, in what order, and
 * what refs, copies and places look like afterwards. Witness components write their callbacks into
 * one list shared by the whole file, which the fixture empties before each test. The tests change
 * objects directly, then call Step to let frames pass, since starts, frames, late destruction and
 * scene changes happen there. Many checks compare the list as a whole, so an extra callback fails
 * them just as a missing one does.
 */
#include <string>
#include <vector>

#include "engine/scene/Scenes.h"
#include "tests/engine/EngineTest.h"

namespace {

std::vector<std::string> calls;

// Writes down each of its callbacks, but for the frames after the first.
class Witness : public Component {
 public:
  std::string label = "?";
  Ref<Witness> friendOf;
  std::vector<Ref<SceneObject>> places;
  int score = 0;
  int hidden = 0;  // not among the fields

  void Wake() override { Note("wake"); }
  void Enable() override { Note("enable"); }
  void Start() override { Note("start"); }
  void Frame() override {
    // The count goes up before the note is made, so nothing of this object is touched after a Note
    // that destroys it.
    if (!frames++) Note("frame");
  }
  void LateFrame() override {
    // The count is 1 only from the first Frame until the second, so this notes the late call that
    // belongs to the first frame.
    if (frames == 1) Note("late");
  }
  void Disable() override { Note("disable"); }
  void Destroy() override { Note("destroy"); }

  FIELDS(label, friendOf, places, score)

 protected:
  // Virtual so that a test can act in the middle of a callback instead of writing it down.
  virtual void Note(const char* what) { calls.push_back(label + " " + what); }

 private:
  int frames = 0;
};

class EarlyWitness : public Witness {
 public:
  // Lower numbers go first: this one is woken before a plain Witness even when it was added after
  // it.
  static constexpr int order = -10;
  EarlyWitness() { label = "early"; }
};

class LateMaker : public Component {
 public:
  void LateFrame() override {
    // The new witness notes its waking at once, so the list is no longer empty and only one is
    // made.
    if (calls.empty()) SceneObject::Make("row")->Add<Witness>();
  }
};

class WorldTest : public EngineTest {
 protected:
  WorldTest() { calls.clear(); }
  using Calls = std::vector<std::string>;
};

TEST_F(WorldTest, CallbacksComeInOrderThroughASceneChange) {
  SceneObject* top = SceneObject::Make("top");
  // Switched off before anything is added, so that both components wake together and their order
  // decides, not the moment of adding.
  top->SetActive(false);
  top->Add<Witness>()->label = "first";
  top->Add<EarlyWitness>();
  EXPECT_TRUE(calls.empty()) << "an inactive object sleeps";

  top->SetActive(true);
  // Each component is woken and enabled before the next one's turn; it is not all wakes first and
  // then all enables.
  EXPECT_EQ(calls, (Calls{"early wake", "early enable", "first wake", "first enable"}));
  calls.clear();
  Step(3);
  EXPECT_EQ(calls,
            (Calls{"early start", "first start", "early frame", "first frame", "early late", "first late"}));

  calls.clear();
  ASSERT_TRUE(Scenes::Load("Next"));
  EXPECT_TRUE(calls.empty()) << "the caller goes on in the old scene";
  Step();
  // The end runs in reverse: what woke last goes first, and each is disabled right before it is
  // destroyed.
  EXPECT_EQ(calls, (Calls{"first disable", "first destroy", "early disable", "early destroy"}));
  EXPECT_EQ(Scenes::ActiveName(), "Next");
}

TEST_F(WorldTest, NothingIsSeenBeforeItsStart) {
  SceneObject::Make("list")->Add<LateMaker>();
  Step();
  // Made in the late part of a frame, the witness is started within that same step, yet gets no
  // frame before the next.
  EXPECT_EQ(calls, (Calls{"? wake", "? enable", "? start"}));
}

TEST_F(WorldTest, RefsToWhatIsDestroyedReadAsNone) {
  SceneObject* parent = SceneObject::Make("parent");
  Ref<SceneObject> now = SceneObject::Make("now", parent), later = SceneObject::Make("later", parent);
  std::vector<Ref<Witness>> list = {now->Add<Witness>(), later->Add<Witness>()};

  DestroyNow(now.Get());
  // Unlike the one destroyed now, this one and its component stay readable until the step below.
  DestroyLater(later.Get());
  EXPECT_FALSE(now);
  EXPECT_FALSE(list[0]);
  EXPECT_TRUE(later);
  EXPECT_EQ(parent->Children().size(), 1u) << "it stays a sibling until the frame's end";
  Step();
  EXPECT_FALSE(later);
  EXPECT_FALSE(list[1]);
  EXPECT_TRUE(parent->Children().empty());

  const Ref<SceneObject> newcomer = SceneObject::Make("newcomer");
  EXPECT_FALSE(now) << "a place used again is not the old object";
  EXPECT_NE(now, newcomer);
}

TEST_F(WorldTest, CopiesPointIntoThemselves) {
  SceneObject* outside = SceneObject::Make("outside");
  SceneObject* original = SceneObject::Make("original");
  SceneObject* child = SceneObject::Make("child", original);
  auto* parentWitness = original->Add<Witness>();
  auto* childWitness = child->Add<Witness>();
  parentWitness->friendOf = childWitness;
  // One ref into the copied tree, one out of it and one to its root, to tell the three cases
  // apart.
  parentWitness->places = {child, outside, original};
  parentWitness->score = 7;
  parentWitness->hidden = 7;

  // Copying a component copies its whole object with the children, and gives back the matching
  // component of the copy.
  Witness* copy = Instantiate(parentWitness);
  EXPECT_EQ(copy->Object()->name, "original(Clone)");
  SceneObject* childCopy = copy->Object()->Find("child");
  EXPECT_EQ(copy->friendOf, childCopy->Get<Witness>());
  // Refs into the tree now lead to their counterparts in the copy, while the one to the outside
  // still leads to the same object.
  EXPECT_EQ(copy->places, (std::vector<Ref<SceneObject>>{childCopy, outside, copy->Object()}));
  EXPECT_EQ(copy->score, 7) << "run-time values of listed fields go along";
  EXPECT_EQ(copy->hidden, 0) << "what is not listed starts fresh";
}

TEST_F(WorldTest, AHeldSceneWaitsAndADirectLoadReplacesIt) {
  // The flag holds the scene back: it gets ready but does not become the active one until it is
  // allowed.
  const auto held = Scenes::LoadInBackground("Later", true);
  Step(5);
  EXPECT_TRUE(held->IsReady());
  EXPECT_EQ(Scenes::ActiveName(), "");

  Scenes::Load("Now");
  Step();
  EXPECT_EQ(Scenes::ActiveName(), "Now");
  held->allowed = true;
  Step(3);
  // The held scene was asked for first, but the direct load overtook it. Allowing it afterwards
  // must not push out the newer scene.
  EXPECT_EQ(Scenes::ActiveName(), "Now");
  EXPECT_TRUE(held->IsDone()) << "whoever waits for it goes on";

  EXPECT_FALSE(Scenes::Load("nowhere"));
  EXPECT_TRUE(log.Has("nowhere"));
}

TEST_F(WorldTest, ObjectsMayEndThemselvesInAnyCallback) {
  // Destroys its own object from within the chosen callback and writes nothing down. For "destroy"
  // this means asking again while the object is already ending.
  struct Suicidal : Witness {
    const char* when = "";
    void Note(const char* what) override {
      if (std::string(what) == when) DestroyNow(Object());
    }
  };
  for (const char* when : {"wake", "enable", "start", "frame", "late", "disable", "destroy"}) {
    SceneObject* object = SceneObject::Make("short-lived");
    object->SetActive(false);
    object->Add<Suicidal>()->when = when;
    // A second component on the same object still has its callbacks ahead when the first one ends
    // them both.
    object->Add<Witness>()->label = "second";
    const Ref<SceneObject> ref = object;
    object->SetActive(true);
    Step(2);
    // Going off and being destroyed do not come by themselves in those steps, so they are brought
    // about here. Each line asks the ref again, because the line before may have ended the object.
    if (ref) ref->SetActive(false);
    if (ref) DestroyNow(ref.Get());
    Step();
    EXPECT_FALSE(ref) << when;
  }
}

TEST_F(WorldTest, NothingWakesInWhatIsEnding) {
  struct Lantern : Component {
    Ref<SceneObject> dark;
    // Runs while the whole stage is being destroyed, and tries to wake a sibling that is ending
    // with it.
    void Disable() override { dark->SetActive(true); }
  };
  SceneObject* stage = SceneObject::Make("stage");
  SceneObject* dark = SceneObject::Make("dark", stage);
  dark->SetActive(false);
  dark->Add<Witness>();
  SceneObject::Make("lantern", stage)->Add<Lantern>()->dark = dark;
  DestroyNow(stage);
  // The sleeping witness was never woken, so it must not hear of being disabled or destroyed
  // either.
  EXPECT_EQ(calls, Calls{});
}

TEST_F(WorldTest, PlacesFollowTheirParents) {
  SceneObject* parent = SceneObject::Make("parent");
  parent->SetLocalPosition({10, 0, 1});
  parent->SetLocalAngles({0, 0, 90});
  parent->SetLocalScale({2, 2, 0});
  SceneObject* child = SceneObject::Make("child", parent);
  child->SetLocalPosition({1, 0, 0});
  // The child's (1, 0) is doubled to (2, 0), turned by 90 degrees to (0, 2) and moved by (10, 0),
  // which gives (10, 2).
  EXPECT_NEAR(child->Position().x, 10, 1e-5);
  EXPECT_NEAR(child->Position().y, 2, 1e-5);

  // Changing the parent keeps the place in the world: without one, the local place is the world's,
  // and back under the old parent it is (1, 0) again.
  child->SetParent(nullptr);
  EXPECT_NEAR(child->LocalPosition().y, 2, 1e-5);
  EXPECT_EQ(child->Rotation(), 90);
  child->SetParent(parent);
  EXPECT_NEAR(child->LocalPosition().x, 1, 1e-5);
  child->SetLocalAngles({-13, 0, 0});
  // Angles are kept from 0 up to 360, so -13 reads as 360 - 13 = 347.
  EXPECT_EQ(child->LocalAngles().x, 347);
}

TEST_F(WorldTest, AnyFlatTransformCanBeSet) {
  SceneObject* object = SceneObject::Make("object");
  // Besides turns and scales there are mirrored and slanted ones, and the last two squash the
  // plane to a line. Those have no inverse, so setting them must not depend on one.
  const Affine all[] = {{1, 0, 0, 1, 3, -2},   {0, 2, -3, 0, 0, 0},  {-1, 0, 0, 1, 0, 0}, {-2, 1, 1, 3, 5, 5},
                        {1, 0, 0.5f, 1, 0, 0}, {3, -1, 1, -2, 0, 0}, {0, 0, 1, 1, 0, 0},  {1, 2, 0, 0, 0, 0}};
  for (const Affine& wanted : all) {
    object->SetLocalTransform(wanted);
    const Affine& is = object->ToWorld();
    for (const Vec2 p : {Vec2{1, 0}, Vec2{0, 1}})
      EXPECT_LT((is.Apply(p) - wanted.Apply(p)).Length(), 1e-5f) << wanted.a << " " << wanted.b;
  }
}

}  // namespace
