/*
 * Loads templates and scenes from files and checks that the objects come out with the values and
 * links written there. Recipe stands for an asset and Fixture for a component; both are
 * registered, and their listed fields are what a file can fill. Links are followed within a
 * template, across a scene and between assets. The last test loads files with mistakes, and
 * expects a log line for each while the rest still loads.
 */
#include "engine/assets/Resources.h"
#include "engine/scene/Scenes.h"
#include "tests/engine/EngineTest.h"

namespace {

class Recipe : public Asset {
 public:
  float amount = 0;
  Ref<Recipe> parent;
  Ref<SceneObject> lamp;
  FIELDS(amount, parent, lamp)
};
REGISTER(Recipe);

class Fixture : public Component {
 public:
  std::string label;
  int power = 1;
  Ref<SceneObject> glow;
  Ref<Fixture> next;
  Ref<SceneObject> model;
  Ref<Recipe> recipe;
  Event<> onLit;

  // Adds instead of setting, so a call that came twice or not at all shows in the sum.
  void Light(int strength) { power += strength; }

  FIELDS(label, power, glow, next, model, recipe, onLit)
  ACTIONS(Light)
};
REGISTER(Fixture);

using SceneFileTest = EngineTest;

TEST_F(SceneFileTest, ATemplateBuildsOnAnotherAndChangesIt) {
  const auto* plain = Resources::Load<SceneObject>("Prefabs/Lantern");
  SceneObject* red = Instantiate(Resources::Load<SceneObject>("Prefabs/RedLantern"));
  ASSERT_TRUE(plain && red);
  EXPECT_EQ(red->name, "RedLantern(Clone)");
  EXPECT_EQ(red->tag, "light");
  EXPECT_EQ(Layers::Name(red->Find("Flame")->Layer()), "Map");
  EXPECT_EQ(red->Get<Fixture>()->label, "red");
  EXPECT_EQ(red->Get<Fixture>()->glow, red->Find("Flame"));
  const auto flames = red->Find("Flame")->GetAll<Fixture>();
  ASSERT_EQ(flames.size(), 2u);
  EXPECT_EQ(flames[0]->label, "flame");
  EXPECT_EQ(flames[0]->power, 3);
  EXPECT_EQ(flames[0]->next, red->Get<Fixture>());
  EXPECT_EQ(flames[1]->next, red->Find("Tassel")->Get<Fixture>());
  EXPECT_TRUE(red->Find("Hook")->IsActive());

  // Checked only after the red one was built, so a change that leaked into the shared template
  // would show.
  EXPECT_EQ(plain->Get<Fixture>()->label, "lantern") << "the one it builds on stays as it was";
  EXPECT_FALSE(plain->Find("Tassel"));
  EXPECT_EQ(plain, Resources::Load<SceneObject>("Prefabs/Lantern")) << "one path, one object";
  EXPECT_TRUE(log.Lines().empty());
}

TEST_F(SceneFileTest, ASceneIsWiredAcrossItsObjects) {
  Scenes::Load("Quay");
  Step();
  // The first line is read only when the check fails, and then there is one.
  ASSERT_TRUE(log.Lines().empty()) << log.Lines()[0].text;
  auto* keeper = Scenes::Find("Keeper")->Get<Fixture>();
  SceneObject* second = Scenes::Find("Row/Second");
  EXPECT_EQ(keeper->next, second->Find("Flame")->Get<Fixture>());
  EXPECT_TRUE(keeper->model->IsTemplate());
  EXPECT_EQ(second->Position(), Vec3(6, 0, 1));
  keeper->onLit.Invoke();
  EXPECT_EQ(second->Get<Fixture>()->power, 3);
  EXPECT_FALSE(second->IsActive());

  EXPECT_EQ(keeper->recipe->amount, 2.5f);
  // The two recipes name each other, so one must be known by its path before its own links are
  // followed, or loading would go round for ever.
  EXPECT_EQ(keeper->recipe->parent->parent, keeper->recipe) << "assets may refer to each other";
  EXPECT_EQ(keeper->recipe->parent->lamp, keeper->model);
  const Ref<Recipe> recipe = keeper->recipe;
  Resources::Unload(recipe.Get());
  // Nobody cleared the component's own ref: unloading the asset is enough to make it read as none.
  EXPECT_FALSE(keeper->recipe);
}

TEST_F(SceneFileTest, WhatIsWrongIsNamedWithItsPlaceAndTheRestStands) {
  Scenes::Load("Broken");
  Step();
  for (const char* part : {"Broken.json: Post: unknown member \"colour\"", "power", "lable", "Nowhere",
                           "Explode", "\"Fixtur\"", "Prefabs/Nothing"})
    EXPECT_TRUE(log.Has(part)) << part;
  // One line for each of the seven parts above. The count has to come before the loads below,
  // which write more lines.
  EXPECT_EQ(log.Lines().size(), 7u);
  EXPECT_EQ(Scenes::Find("Post/Good")->Get<Fixture>()->power, 5);
  // A template that builds on itself still gives an object, while one whose file is missing gives
  // none.
  EXPECT_TRUE(Resources::Load<SceneObject>("Prefabs/Loop"));
  EXPECT_TRUE(log.Has("builds on itself"));
  EXPECT_FALSE(Resources::Load<SceneObject>("Prefabs/Missing"));
}

}  // namespace
