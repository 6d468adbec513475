/*
 * Checks calls by name, events and the field lists of classes. A small component writes down which
 * of its operations ran and with what type, so one string shows both the overload chosen and the
 * order. Events are tried with authored calls, which name a target and an operation, and with
 * listeners added in code.
 */
#include "engine/core/Event.h"

#include "engine/core/Class.h"
#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

namespace {

// The overloads of Set write different words, and Set(float) writes tenths, so 0.5 gives "float5".
class Lamp : public Component {
 public:
  Event<> onBlink;
  Event<float> onLevel;
  std::string told;

  void Switch() { told += "switch "; }
  void Set(int level) { told += "int" + std::to_string(level) + " "; }
  void Set(float level) { told += "float" + std::to_string(int(level * 10)) + " "; }
  void Set(const std::string& level) { told += "text" + level + " "; }
  void Follow(Ref<Lamp> other) { told += other ? "lamp " : "none "; }
  void Dim(float level) { told += "dim" + std::to_string(int(level)) + " "; }

  FIELDS(onBlink, onLevel)
  ACTIONS(Switch, Set, Follow, Dim)
};
REGISTER(Lamp);

using EventTest = EngineTest;

TEST_F(EventTest, ACallFindsTheOverloadForItsArgument) {
  Lamp* lamp = SceneObject::Make("lamp")->Add<Lamp>();
  SceneObject* plain = SceneObject::Make("plain");
  // The calls go to the object, which finds the operation on its component. Dim has just a float
  // form, so the int 2 is converted. Follow accepts the lamp or the object that holds it; an
  // object without a lamp arrives as null and gives "none".
  for (const auto& [operation, argument] :
       std::vector<std::pair<std::string, Argument>>{{"Switch", {}},
                                                     {"Lamp.Set", 3},
                                                     {"Set", 0.5f},
                                                     {"Set", std::string("high")},
                                                     {"Dim", 2},
                                                     {"Follow", AnyRef(lamp->Self())},
                                                     {"Follow", AnyRef(lamp->Object()->Self())},
                                                     {"Follow", AnyRef(plain->Self())}})
    EXPECT_TRUE(Call(lamp->Object()->Self(), operation, argument)) << operation;
  EXPECT_EQ(lamp->told, "switch int3 float5 texthigh dim2 lamp lamp none ");

  // An argument for an operation that takes none is refused and logged, not dropped.
  EXPECT_FALSE(Call(lamp->Self(), "Switch", 3));
  EXPECT_TRUE(log.Has("does not take this argument"));
  EXPECT_FALSE(Call(lamp->Self(), "Explode", {}));
  EXPECT_TRUE(log.Has("no operation \"Explode\""));
}

TEST_F(EventTest, AuthoredCallsAndListenersStandApart) {
  Lamp* lamp = SceneObject::Make("lamp")->Add<Lamp>();
  int heard = 0, late = 0;
  // The fourth value makes the call pass on the event's own argument, so Dim gets the 4 of Invoke.
  // Switch gets nothing.
  lamp->onLevel.Authored() = {{lamp->Self(), "Dim", {}, true}, {lamp->Self(), "Switch", {}}};
  // Declared before Add, so the listener can refer to the id that Add returns later.
  int id = 0;
  id = lamp->onLevel.Add([&](float) {
    ++heard;
    lamp->onLevel.Remove(id);  // while it runs
    lamp->onLevel.Add([&](float) { ++late; });
    // Even with the object destroyed in mid-run, the listener after this one must still be called.
    DestroyNow(lamp->Object());
  });
  lamp->onLevel.Add([&](float level) { heard += int(level); });
  lamp->onLevel.Invoke(4);
  EXPECT_EQ(lamp->told, "dim4 switch ");
  // 1 from the first listener and 4 from the second. The one added during the run has to wait for
  // the next Invoke.
  EXPECT_EQ(heard, 5);
  EXPECT_EQ(late, 0);

  // Silences the authored calls but not the listeners, so `late` rises to 1 below.
  lamp->onLevel.SetAuthoredOn(false);
  lamp->told.clear();
  lamp->onLevel.Invoke(1);
  EXPECT_EQ(lamp->told, "");
  EXPECT_EQ(late, 1);
}

// A class that names fields or actions of its own must name its base in FIELDS_OF and ACTIONS_OF.
TEST(ClassTest, EveryClassPassesOnTheFieldsOfItsBase) {
  const auto names = [](Component& component) {
    std::vector<std::string> all;
    for (const FieldSlot& field : FieldsOf(component)) all.push_back(field.name);
    return all;
  };
  // Makes one component of each class that can be made and compares its field names with those of
  // each base. A class that lists its own fields without naming its base would lose the inherited
  // ones and fail here.
  for (const ClassInfo* info : ClassInfo::All()) {
    if (!info->makeComponent) continue;
    const std::unique_ptr<Component> component(info->makeComponent());
    const auto own = names(*component);
    for (const ClassInfo* base : ClassInfo::All()) {
      // isA is asked about the component made above, so it picks out the classes that this one
      // derives from.
      if (base == info || !base->makeComponent || !base->isA(component.get())) continue;
      const std::unique_ptr<Component> baseComponent(base->makeComponent());
      for (const std::string& name : names(*baseComponent))
        EXPECT_NE(std::find(own.begin(), own.end(), name), own.end())
            << info->name << " leaves out " << base->name << "::" << name;
    }
  }
}

}  // namespace
