/*
 * Renders the parts of a loop mix as short sounds and writes the JSON that goes with them.
 * RenderLoops plays a part three cycles long, cuts two loops out of the middle cycle and hands the
 * part on: to WriteSinger if the score's cast names a singer for it, otherwise to PartOf, whose
 * texts are gathered into one list. Both get the sounds and movements from Singing. A mix in which
 * all parts are cast gets a preview instead of the list, made from the long renderings kept in
 * memory.
 */
#include "tools/songs/Loops.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "tools/songs/Band.h"
#include "tools/songs/Mix.h"
#include "tools/songs/Singer.h"
#include "tools/songs/Sound.h"

constexpr double kLevel = -21;      // of each, so that all together are no louder than a song
constexpr double kOverhang = 0.04;  // sounds on until the next loop has begun, which is up to a frame late
constexpr double kShortest = 0.11;  // between two movements

// Over and over, so that what rings on at the end is heard at the beginning.
static Part Repeated(const Part& part, double seconds, int times) {
  // The copy keeps the part's instrument, level and pan; only its notes are made anew.
  Part all = part;
  all.notes.clear();
  for (int i = 0; i < times; i++) {
    for (Played note : part.notes) {
      note.time += i * seconds;
      all.notes.push_back(note);
    }
  }
  return all;
}

static Sound Play(const Part& part, double seconds) {
  const bool bass = part.plays == "bass", voice = part.plays == "voice";
  Sound sound = PlayPart(part, seconds);
  // Checked before the level is set, since the gain below is worked out from the measured loudness
  // and silence has none to go by.
  if (Peak(sound) < 1e-4) throw std::runtime_error(part.name + " can't be heard");
  if (bass || voice) Saturate(sound, bass ? 2 : 1.2);
  if (part.plays == "chords" || part.plays == "tune") Apply(sound, Filter::HighPass(180));
  // Comes after saturation and filter, as both change the loudness that is measured here.
  Scale(sound, FromDecibels(kLevel + part.decibels - Loudness(sound)));
  Pan(sound, part.pan / 100);
  if (!bass) Add(sound, Reverb(sound, 1.3, 4200), part.plays == "drums" ? 0.08 : 0.2);
  // The sound is three cycles of four bars, so a 48th of it is a quarter of a bar: one beat in
  // 4/4.
  if (voice) Add(sound, Echo(sound, seconds / 48, 0.25), 0.1);
  return sound;
}

// Copies a stretch that has to lie wholly within the sound, as the source index isn't checked. The
// first 2 ms rise from zero, so that a cut through a ringing note doesn't click.
static Sound Cut(const Sound& sound, double from, double seconds) {
  Sound loop(seconds);
  const size_t start = size_t(llround(from * kRate));
  for (size_t i = 0; i < loop.Size(); i++) {
    const float edge = float(std::min(1.0, i / (0.002 * kRate)));
    loop.left[i] = sound.left[start + i] * edge;
    loop.right[i] = sound.right[start + i] * edge;
  }
  // 30 ms, less than the overhang: a loop cut with its 40 ms overhang is still at full level when
  // its own time is up.
  FadeOut(loop, kOverhang * 0.75);
  return loop;
}

// Its movement for each note: to the left or right, down or up, as the tune goes.
static std::string Movements(const Part& part, double from, double to) {
  std::string text;
  double last = -1;
  int before = 0, lane = 1;
  for (auto& note : part.notes) {
    // Relies on notes sorted by time. The small tolerance puts a note that rounding moved across
    // the border into the right loop. Of a chord only the first note counts, the others being
    // closer than kShortest.
    if (note.time < from - 1e-6 || note.time >= to - 1e-6 || note.time - last < kShortest) continue;
    const int step = last < 0 ? 0 : note.key - before;
    // The step is measured from the last note that got a movement. Keys 60, 64, 64, 59 give lanes
    // 2, 3, 0, 1: the first note counts as a repeat and goes on from lane 1, +4 is a small rise,
    // the repeat moves one lane on, and -5 is a big fall.
    lane = step == 0 ? (lane + 1) % 4 : step > 4 ? 2 : step > 0 ? 3 : step < -4 ? 1 : 0;
    last = note.time, before = note.key;
    char entry[100];
    snprintf(entry, sizeof entry, "{ \"animationName\": \"Sing%d\", \"time\": %.3g }", lane,
             note.time - from);
    text += (text.empty() ? "" : ", ") + std::string(entry);
  }
  return "[" + text + "]";
}

static std::string TemplateOf(const std::string& singer) {
  std::ifstream stream("assets/chars/" + singer + ".json");
  if (!stream) throw std::runtime_error("no singer " + singer);
  std::stringstream text;
  text << stream.rdbuf();
  return text.str();
}

// The line of a singer's template that says this; outfits leave it to the singer.
static std::string FieldOf(const std::string& singer, const std::string& name) {
  const std::string all = TemplateOf(singer);
  const auto value = [&](const std::string& key) {
    const size_t at = all.find("\"" + key + "\": \"");
    if (at == std::string::npos) return std::string();
    // Skips the key, its two quotes, the colon, the space and the opening quote. The template must
    // have exactly one space after the colon.
    const size_t start = at + key.size() + 5;
    return all.substr(start, all.find('"', start) - start);
  };
  const std::string found = value(name), from = value("from");
  // Goes up through "from" until a template has the field. The result is empty if the last one
  // lacks it too.
  return found.empty() && from.starts_with("chars/") ? FieldOf(from.substr(6), name) : found;
}

static bool LooksLeft(const std::string& singer) {
  const std::string all = TemplateOf(singer), from = "\"from\": \"chars/";
  // Either the template says so itself or one that it comes from does.
  if (all.find("\"isBoyfriendPrefab\": true") != std::string::npos) return true;
  const size_t at = all.find(from);
  if (at == std::string::npos) return false;
  const size_t start = at + from.size();
  return LooksLeft(all.substr(start, all.find('"', start) - start));
}

// A taster for the list of songs: with every loop more of them join in.
static void WritePreview(const Score& score, const std::vector<Sound>& singers) {
  constexpr int kLoops = 5;
  constexpr size_t kAtOnce = 7;
  // Five loops and half of a sixth, over which the whole fades out.
  Sound all((kLoops + 0.5) * score.loop);
  for (int i = 0; i <= kLoops; i++) {
    // 2, 4 and 6 singers, then 7 for the rest.
    const size_t count = std::min(kAtOnce, size_t(i + 1) * 2);
    // The first of each trade, so that there are beat, bass, ground and tune.
    for (size_t k = 0; k < count; k++) {
      // Picks singers 0, 5, 10 and so on, starting over past the last, so the order of the parts
      // in the score decides who is heard.
      const Sound& singer = singers[k * 5 % singers.size()];
      // Even turns take the first loop of the middle cycle, odd ones the second, so the four bars
      // stay in order.
      Add(all, Cut(singer, (2 + i % 2) * score.loop, score.loop), 1, i * score.loop);
    }
  }
  FadeOut(all, score.loop / 2);
  MasterPreview(all);
  WriteOgg(all, "assets/Songs/" + score.id + "mix_Preview.ogg", 1);
}

// What is heard, and how whoever sings it moves. The first loop that is heard has the number 1.
static std::string Singing(const Score& score, const Part& part, const std::string& loops) {
  // Opens a quote that each use closes after adding the loop's number.
  const std::string file = "\"Mixes/" + score.id + "/" + part.name;
  std::ostringstream text;
  // The files are listed with 2 before 1, while the movements go by time: the first set belongs to
  // file 1, the second to file 2.
  text << "    \"" << loops << "\": { \"timeLoop\": " << score.loop << ", \"musicLoops\": [" << file
       << "-2\", " << file << "-1\"] },\n    \"animationDatas\": " << Movements(part, 0, score.loop)
       << ",\n    \"animationDatas2\": " << Movements(part, score.loop, 2 * score.loop);
  return text.str();
}

static void WriteSinger(const Score& score, const Part& part, const std::string& singer) {
  std::ofstream text("assets/Mixes/" + score.id + "/" + part.name + ".json");
  const std::string face = "\"Mixes/" + score.id + "/Faces/" + part.name;
  text << "{\n  \"from\": \"chars/" << singer << "\",\n  \"name\": \"" << part.name
       << "\",\n  \"Character\": null,\n";
  if (const auto fights = score.fights.find(part.name); fights != score.fights.end()) {
    const auto [hp, attack, defense, speed] = fights->second;
    text << "  \"MusicBattleCharacter\": { \"maxHp\": " << hp << ", \"attack\": " << attack
         << ", \"defense\": " << defense << ", \"speed\": " << speed << " },\n";
  }
  text << "  \"LoopCharacter\": {\n    \"animator\": \"/\", \"idleClip\": \"" << FieldOf(singer, "idleClip")
       << "\", \"footTranform\": \"foot\",\n    \"icon\": " << face << "\", \"iconDie\": " << face
       << "-rests\",\n";
  text << "    \"effectAttack\": \"assets:Battles/Hit\","
       << (LooksLeft(singer) ? " \"isRight\": false,\n" : "\n");
  if (!score.dark.empty())
    text << "    \"swapCharacter\": \"assets:Mixes/" << score.dark << "/" << part.name << "\",\n";
  if (score.isDark) text << "    \"isGlitch\": true, \"materialNormal\": \"Mixes/NightMaterial\",\n";
  // Singing leaves its last object open; the braces here close it and the whole file.
  text << Singing(score, part, "musicLoop") << " }\n}\n";
}

// For players' own characters.
static std::string PartOf(const Score& score, const Part& part) {
  return "  { \"id\": \"" + part.name + "\", \"icon\": \"CharacterParts/Music/" + part.name +
         "\", \"type\": \"Music\",\n" + Singing(score, part, "musicLoopData") + " }";
}

void RenderLoops(const Score& score) {
  const std::string folder = "assets/Mixes/" + score.id + "/";
  std::filesystem::create_directories(folder);
  const double loop = score.loop, cycle = 2 * loop;
  // Time gives a loop two bars, so two loops are filled by exactly four. Any other length would be
  // cut in the wrong place.
  if (fabs(score.bars.back() - cycle) > 1e-6) throw std::runtime_error(score.id + " must have four bars");
  std::vector<Sound> singers;
  std::vector<std::string> parts;
  for (const Part& part : score.parts) {
    // The first cycle lends its ringing end to the middle one, and the third supplies the overhang
    // after it.
    singers.push_back(Play(Repeated(part, cycle, 3), 3 * cycle));
    const Sound& sound = singers.back();
    WriteOgg(Cut(sound, cycle, loop + kOverhang), folder + part.name + "-1.ogg", 0);
    WriteOgg(Cut(sound, cycle + loop, loop + kOverhang), folder + part.name + "-2.ogg", 0);

    const auto singer = score.cast.find(part.name);
    singer == score.cast.end() ? void(parts.push_back(PartOf(score, part)))
                               : WriteSinger(score, part, singer->second);
    printf("%-12s %s\n", score.id.c_str(), part.name.c_str());
  }
  // One part without a singer is enough for the list to be written and the preview left out.
  if (!parts.empty()) {
    std::ofstream text("assets/CharacterParts/MusicList.json");
    text << "{ \"is\": \"ListCharacterPartData\",\n  \"listCharacterPartData\": [\n";
    for (auto& part : parts) text << part << (&part == &parts.back() ? "" : ",") << "\n";
    text << "  ] }\n";
  } else {
    WritePreview(score, singers);
  }
}
