/*
 * Builds the OpenGL programs that painters draw with, keeps them, and makes one current with its
 * uniforms set. Plain ones are written here from a few switches; a material's shader goes through
 * ShaderText, which bounds its loops, and is then wrapped and compiled. The costlier shaders add
 * up their work over a frame, and past a limit the plain program steps in. The static caches hold
 * OpenGL names, so drawing needs a current context.
 */
#include "engine/graphics/Programs.h"

#include <epoxy/gl.h>

#include <bit>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/ShaderText.h"

namespace {

struct Program {
  unsigned name = 0;
  int axes, origin, time, resolution;
  std::map<std::string, int> places;  // of the material's properties
  double work = 0;                    // for one point, in steps of ShaderText
};

// The bits of look are those named in the header: 35 is 32 + 3, so texture 3 and alpha 0. The
// integer output has to be flat, as GLSL can't interpolate it.
constexpr char kVertexText[] = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 pointUv;
layout(location = 2) in vec4 color;
layout(location = 3) in uint look;
layout(location = 4) in vec4 offset;
uniform vec4 viewAxes;
uniform vec2 viewOrigin;
out vec2 paintUv;
out vec4 paintTint;
out vec4 paintOffset;
flat out int paintTexture;
flat out float paintWhite;
void main() {
  gl_Position = vec4(viewAxes.xy * position.x + viewAxes.zw * position.y + viewOrigin, 0.0, 1.0);
  paintUv = pointUv;
  // Light with alpha 0 is added to what is there, since all colours are premultiplied.
  paintTint = vec4(color.rgb * color.a, (look & 32u) != 0u ? 0.0 : color.a);
  paintOffset = vec4(offset.rgb, 1.0) * color.a;
  paintTexture = int(look & 15u);
  paintWhite = (look & 16u) != 0u ? 1.0 : 0.0;
}
)";

constexpr char kFragmentHead[] = R"(#version 300 es
precision highp float;
precision highp int;
in vec2 paintUv;
in vec4 paintTint;
in vec4 paintOffset;
flat in int paintTexture;
flat in float paintWhite;
out vec4 paintResult;
)";

// Nothing is ever discarded, but for fear of it compilers write no loop out turn by turn, which may take minutes.
constexpr char kCustomHead[] = R"(;
uniform sampler2D image;
uniform float time;
uniform vec2 resolution;
bool PaintGoesOn(int steps) {
  paintSteps -= steps;
  if (paintSteps + steps > 0) return true;
  if (time < -1.0) discard;
  return false;
}
#line 1
)";

std::string PlainText(Programs::Plain plain) {
  const int textures = plain.textures;
  std::string text = kFragmentHead;
  if (textures > 0) text += "uniform sampler2D images[" + std::to_string(textures) + "];\n";
  text += "void main() {\n  vec4 color = vec4(1.0);\n";
  // The last branch has no test: two places give "if (paintTexture == 0) ... else ...". Indices
  // are written out because GLSL ES 3.00 takes only constant ones for arrays of samplers.
  for (int i = 0; i < textures; ++i) {
    const std::string number = std::to_string(i);
    const std::string test = i + 1 < textures ? "if (paintTexture == " + number + ") " : "";
    text += (i > 0 ? "  else " : "  ") + test + "color = texture(images[" + number + "], paintUv);\n";
  }
  // paintWhite is 0 or 1, so max either keeps the texture's colour or makes it white. The offset
  // part clamps to moved.a because paintResult.a is 0 for additive light, which would turn black.
  text += "  color = max(color, paintWhite);\n  paintResult = color * paintTint;\n";
  // No channel may be more than white, which is the alpha.
  if (plain.hasOffsets)
    text +=
        "  vec4 moved = paintOffset * color.a;\n"
        "  paintResult.rgb = clamp(paintResult.rgb + moved.rgb, vec3(0.0), vec3(moved.a));\n";
  if (plain.marks) text += "  if (paintResult.a < 0.5) discard;\n";
  return text + "}\n";
}

// In the loops of one shader, for one point: what takes a fifth of a second for a whole screen. A processor that
// draws has far less to give than a graphics card.
double MostWork() {
  static const bool isProcessor = [] {
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view renderer = name ? name : "";
    return renderer.find("llvmpipe") != renderer.npos || renderer.find("softpipe") != renderer.npos;
  }();
  return isProcessor ? 1'500 : 60'000;
}

// With work 5000 and steps 200 the loops may spend 4800 at each point, or 1500 on a processor.
// PaintGoesOn tests what was left before it subtracts: with 10 left and turns of 7 it allows two,
// at 10 and 3, and stops at -4.
double StepsInLoops(const ShaderText& shader) { return std::min(MostWork(), shader.work - shader.steps); }

std::string CustomText(const ShaderText& shader) {
  return kFragmentHead + ("int paintSteps = " + std::to_string(int(StepsInLoops(shader)))) + kCustomHead +
         shader.bounded + "\nvoid main() { paintResult = Shade(paintUv, paintTint); }\n";
}

unsigned Compile(GLenum kind, const char* text, std::string& error) {
  const unsigned shader = glCreateShader(kind);
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  int compiled = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
  if (!compiled) {
    char log[1000] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    error += log;
  }
  return shader;
}

// Its name is 0 when that fails.
Program Build(const std::string& fragmentText, std::string& error) {
  const unsigned vertex = Compile(GL_VERTEX_SHADER, kVertexText, error);
  const unsigned fragment = Compile(GL_FRAGMENT_SHADER, fragmentText.c_str(), error);
  Program program{glCreateProgram()};
  glAttachShader(program.name, vertex);
  glAttachShader(program.name, fragment);
  // After a logged error linking is skipped and the link status stays 0, so the branch below
  // handles both failures. Deleting the attached shaders only marks them; they go with the
  // program.
  if (error.empty()) glLinkProgram(program.name);
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  int linked = 0;
  glGetProgramiv(program.name, GL_LINK_STATUS, &linked);
  if (!linked) {
    char log[1000] = "";
    if (error.empty()) glGetProgramInfoLog(program.name, sizeof log, nullptr, log);
    error += log;
    glDeleteProgram(program.name);
    return {};
  }
  program.axes = glGetUniformLocation(program.name, "viewAxes");
  program.origin = glGetUniformLocation(program.name, "viewOrigin");
  program.time = glGetUniformLocation(program.name, "time");
  program.resolution = glGetUniformLocation(program.name, "resolution");
  return program;
}

void Activate(const Program& program, Vec2 size, const Affine& toPixels) {
  // Pixels from 0 to size become -1 to 1: at a width of 800, x = 400 gives 400 * 2 / 800 - 1 = 0.
  const Vec2 scale{2 / size.x, 2 / size.y};
  glUseProgram(program.name);
  glUniform4f(program.axes, toPixels.a * scale.x, toPixels.b * scale.y, toPixels.c * scale.x,
              toPixels.d * scale.y);
  glUniform2f(program.origin, toPixels.tx * scale.x - 1, toPixels.ty * scale.y - 1);
}

int PlaceOf(Program& program, const std::string& property) {
  const auto [found, isNew] = program.places.try_emplace(property);
  // A property that the compiled program doesn't use gets -1, which is remembered too and which
  // glUniform calls ignore.
  if (isNew) found->second = glGetUniformLocation(program.name, property.c_str());
  return found->second;
}

struct CustomProgram {
  Ref<const Shader> shader;
  std::string text;
  Program program;
};

Program& ProgramOf(const Shader& shader) {
  static std::vector<CustomProgram> all;
  std::erase_if(all, [](const CustomProgram& old) {
    if (old.shader && old.shader->Text() == old.text) return false;
    glDeleteProgram(old.program.name);
    return true;
  });
  for (CustomProgram& custom : all)
    if (custom.shader == &shader) return custom.program;
  const ShaderText text(shader.Text());
  std::string error = text.problem;
  Program program;
  if (error.empty()) program = Build(CustomText(text), error);
  program.work = text.steps + StepsInLoops(text);
  if (!program.name) Log::Error("Shader " + (shader.path.empty() ? shader.name : shader.path) + ": " + error);
  // A failed program is kept too, with name 0, so its error is logged once and not at each draw.
  // The reference points into the vector and holds only until the next call.
  return all.emplace_back(&shader, shader.Text(), std::move(program)).program;
}

// Many that are each in bounds could still stop the game together. Small ones cost no more than plain pictures.
bool HasTimeFor(const Program& program, float share) {
  constexpr double kSmall = 600;
  static int frame = -1;
  static double work = 0;
  if (std::exchange(frame, Time::frame) != Time::frame) work = 0;
  // A program of 60200 steps on half the screen adds 30100, so on a graphics card the fourth
  // brings 120400 and passes the limit of 120000. From then until the next frame even small ones
  // are turned down.
  if (program.work > kSmall) work += program.work * share;
  return work <= 2 * MostWork();
}

}  // namespace

int Programs::PlacesFor(int textures) { return int(std::bit_ceil(unsigned(textures))); }

void Programs::UsePlain(Plain plain, Vec2 size, const Affine& toPixels) {
  plain.textures = PlacesFor(plain.textures);
  // PlacesFor turns 0 into 1 and 15 into 16, so the first index can reach 16.
  static Program programs[kTextureBits + 2][2][2];
  Program& program = programs[plain.textures][plain.marks][plain.hasOffsets];
  if (!program.name) {
    std::string error;
    program = Build(PlainText(plain), error);
    if (!program.name) return Log::Error("Can't draw: " + error);
    // glUniform1i writes to the current program. Sampler i reads texture unit i, and the program
    // remembers that, so once is enough.
    glUseProgram(program.name);
    for (int i = 0; i < plain.textures; ++i)
      glUniform1i(glGetUniformLocation(program.name, ("images[" + std::to_string(i) + "]").c_str()), i);
  }
  Activate(program, size, toPixels);
}

void Programs::Use(const Material& material, Vec2 size, const Affine& toPixels, float pixels) {
  Program& program = ProgramOf(*material.shader);
  // The name is tested first so that a failed program adds nothing to the frame's work. HasTimeFor
  // counts as it answers, so ask it once for each draw.
  if (!program.name || !HasTimeFor(program, pixels / (size.x * size.y)))
    return UsePlain({1, false, false}, size, toPixels);
  Activate(program, size, toPixels);
  glUniform1f(program.time, float(std::fmod(Time::now, 3600.0)));
  glUniform2f(program.resolution, size.x, size.y);
  for (const std::string& name : material.shader->Floats())
    glUniform1f(PlaceOf(program, name), material.GetFloat(name));
  for (const std::string& name : material.shader->Colors()) {
    const Color color = material.GetColor(name);
    glUniform4f(PlaceOf(program, name), color.r, color.g, color.b, color.a);
  }
}
