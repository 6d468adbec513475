/*
 * Checks that a material knows the properties of its shader with their first values, and that a
 * copy shares the shader but not the values.
 */
#include "engine/graphics/Material.h"

#include "engine/assets/Resources.h"
#include "tests/engine/EngineTest.h"

namespace {

using MaterialTest = EngineTest;

TEST_F(MaterialTest, KnowsItsShadersPropertiesAndCopiesKeepTheirOwnValues) {
  auto* shader = Resources::Load<Shader>("Effects/negative");
  ASSERT_TRUE(shader);
  Material* material = Material::Make(shader);
  EXPECT_TRUE(material->Has("_Color"));
  EXPECT_TRUE(material->Has("_Amount"));
  EXPECT_FALSE(material->Has("_EmisColor"));
  EXPECT_EQ(material->GetFloat("_Amount"), 0);
  EXPECT_EQ(material->GetColor("_Color"), Color{});

  material->SetFloat("_Amount", 0.25f);
  Material* copy = material->Copy();
  copy->SetFloat("_Amount", 1);
  // Shared values would give 1 here, since the copy was changed last.
  EXPECT_EQ(material->GetFloat("_Amount"), 0.25f);
  EXPECT_EQ(copy->shader, material->shader);
}

}  // namespace
