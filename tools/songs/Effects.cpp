/*
 * Renders a table of short effects, each written as a line of text, to Ogg files. RenderEffects
 * splits the text at commas, Play turns each player's part into sound with the band, a singer or a
 * toy, and the parts are summed. Reverb, fade, levelling and limiting follow in that order, since
 * each works on the result of the one before. Loudness is set on the finished mix, so what Play
 * scales mostly decides the balance between players.
 */
#include "tools/songs/Effects.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <sstream>
#include <stdexcept>

#include "tools/songs/Band.h"
#include "tools/songs/Singer.h"
#include "tools/songs/Sound.h"
#include "tools/songs/Toys.h"

struct Effect {
  const char* name;
  double seconds;
  double level;  // loudness of its loudest tenth of a second
  // Who plays, then KEY@START or KEY@START:LENGTH; a drum's key is its number. "," before the next player.
  const char* notes;
  // How much reverb is mixed in; entries that leave it out get this value.
  double room = 0.12;
};

// All of them are of D major pentatonic and its friends, as the menu music is: any two go together.
static const Effect kEffects[] = {
    {"se_bt", 0.25, -25, "marimba A4@0"},
    {"se_bt_ok", 0.4, -24, "marimba D5@0 A5@0.06, bells A6@0.06"},
    {"se_bt_cancel", 0.4, -25, "marimba A4@0 D4@0.07"},
    {"confirmMenu", 1.0, -23, "marimba D5@0 F#5@0.055 A5@0.11, kalimba D6@0.165:0.6, bells D7@0.165:0.6"},
    {"clickText", 0.2, -27, "kalimba A5@0"},
    {"pixelText", 0.12, -28, "marimba D6@0:0.04"},
    {"latencyClick", 2, -20, "marimba A6@0:0.05, xylophone A6@0:0.05"},
    // Three syllables each, to talk with for as long as a line lasts.
    {"blipFox", 0.36, -24, "fox D5@0:0.07 F#5@0.11:0.08 E5@0.24:0.07"},
    {"blipCrab", 0.4, -24, "crab D3@0:0.09 A2@0.13:0.08 F#3@0.26:0.09"},
    {"blipHeron", 0.42, -24, "heron A2@0:0.09 E3@0.14:0.07 B2@0.27:0.1"},
    {"blipTomcat", 0.42, -24, "tomcat F#3@0:0.1 A3@0.15:0.07 D3@0.27:0.1"},
    {"blipOwl", 0.44, -25, "owl A4@0:0.1 F#4@0.16:0.08 G4@0.29:0.1"},
    {"blipCod", 0.46, -23, "cod D2@0:0.12 A1@0.17:0.09 E2@0.31:0.1"},
    {"blipFrog", 0.38, -24, "frog B2@0:0.07 B2@0.12:0.06 F#3@0.25:0.08"},
    // The count is 3, 2, 1 and, with 4, go: a lamp is struck, and then all of them burn.
    {"intro3", 0.9, -21, "marimba A4@0, kit 37@0"},
    {"intro2", 0.9, -21, "marimba A4@0 D5@0, kit 37@0"},
    {"intro1", 0.9, -21, "marimba A4@0 D5@0 F#5@0, fox A4@0:0.12, kit 37@0"},
    {"intro4", 1.2, -20, "marimba D5@0 A5@0, bells D6@0:0.6 A6@0:0.6, fox D5@0:0.22, kit 37@0"},
    // Played at a tenth of the volume, so these are loud.
    {"missnote1", 0.3, -9, "fox D#4@0:0.14, muted-guitar D#3@0:0.12 E3@0:0.12", 0.03},
    {"missnote2", 0.3, -9, "fox C#4@0:0.14, muted-guitar C#3@0:0.12 D3@0:0.12", 0.03},
    {"missnote3", 0.3, -9, "fox F4@0:0.14, muted-guitar F3@0:0.12 F#3@0:0.12", 0.03},
    // … and this is the same for where all others are heard as they are.
    {"oops", 0.3, -23, "fox D#4@0:0.14, muted-guitar D#3@0:0.12 E3@0:0.12", 0.03},
    {"gameOverEnd", 1.6, -22,
     "clarinet D4@0:0.16 F#4@0.16:0.16 A4@0.32:0.16 D5@0.48:0.7, marimba D5@0.48 A5@0.48"},
    {"cheeringppl", 4.5, -20,
     "applause C4@0:3.6 G4@0.1:3.4, fox A4@0.15:0.5 D5@0.75:0.7, crab D3@0.22:0.55 F#3@0.85:0.6, "
     "tomcat A3@0.3:0.5 A3@0.95:0.7, heron F#3@0.12:0.6 D3@0.8:0.8, owl D4@0.4:0.5 A4@1.0:0.8",
     0.25},
    {"sigh", 2.6, -21,
     "fox A4@0.1:0.5 F4@0.65:0.5 D4@1.2:0.9, crab D3@0.16:0.5 A2@0.72:0.5 D2@1.27:0.9, "
     "tomcat F3@0.13:0.5 D3@0.68:0.5 A2@1.24:0.9, owl D4@0.2:0.5 A3@0.75:0.5 F3@1.3:0.8",
     0.25},
    // Over the loops of a battle.
    {"strike", 0.35, -19, "kit 41@0 39@0.01 36@0", 0.06},
    {"knockOut", 0.9, -18, "kit 36@0 43@0 55@0.01 41@0.12", 0.15},
    {"gachaDraw", 2.6, -21,
     "kalimba D4@0 E4@0.16 F#4@0.31 A4@0.45 B4@0.58 D5@0.70 E5@0.81 F#5@0.91 A5@1.0 B5@1.08, "
     "bells D6@1.2:1.2 F#6@1.2:1.2 A6@1.25:1.2 D7@1.3:1.2, celesta D5@1.2:1 A5@1.2:1, kit 49@1.2",
     0.25},
    {"shotWater", 0.2, -25, "water", 0.03},
    {"shotCork", 0.25, -22, "cork", 0.08},
    {"shotBubble", 0.3, -24, "bubble", 0.1},
};

// "F#5"
static int KeyOf(const std::string& text) {
  // A drum is given by number, as in "37", and is used as it stands.
  if (isdigit(text[0])) return std::stoi(text);
  static const std::string kNames = "C D EF G A B";
  // The place of a letter in the names is its semitone above C, the blanks standing for the
  // sharps.
  int key = int(kNames.find(text[0]));
  if (text[1] == '#') key++;
  // The octave is the single last digit. "F#5" gives 5 + 1 + 12 * 6 = 78, and "A4" gives 9 + 12 *
  // 5 = 69.
  return key + 12 * (text.back() - '0' + 1);
}

// Renders one player's part, given as its name and then its notes. Reading by words skips the
// blank that follows a comma.
static Sound Play(const std::string& text, double seconds) {
  std::istringstream stream(text);
  std::string who, word;
  stream >> who;
  // Toys have no notes, so their name is all that is read, and they skip the scaling below.
  if (IsToy(who)) return Shoot(who, seconds);
  Part part{who, who == "kit" ? "drums" : "tune", who == "kit" ? "standard" : who, 0, 0, {}};
  std::vector<Sung> sung;
  while (stream >> word) {
    size_t at = word.find('@'), colon = word.find(':');
    double time = std::stod(word.substr(at + 1)),
           length = colon == std::string::npos ? 0.3 : std::stod(word.substr(colon + 1));
    int key = KeyOf(word.substr(0, at));
    part.notes.push_back({time, length, key, 0.75});
    // Both lists are filled alike, and who plays decides below which of them is used.
    sung.push_back({time, length, key, true, 0, 0, ""});
  }
  bool sings = IsSinger(who);
  Sound sound = sings ? Sing(who, sung, seconds) : PlayPart(part, seconds);
  // Brings players to set peaks so that they balance in the mix: 0.12 for singers, 0.04 for the
  // kit and 0.1 for the rest. The lower bound on the peak keeps a silent part from dividing by
  // zero.
  Scale(sound, 0.1 / std::max(1e-6, Peak(sound)) * (sings ? 1.2 : who == "kit" ? 0.4 : 1));
  return sound;
}

void RenderEffects(const std::string& folder, const std::vector<std::string>& names) {
  for (const Effect& effect : kEffects) {
    // No names means all effects; a name that isn't in the table is passed over without a message.
    if (!names.empty() && std::find(names.begin(), names.end(), effect.name) == names.end()) continue;
    Sound sound(effect.seconds);
    std::istringstream stream(effect.notes);
    for (std::string text; std::getline(stream, text, ',');) Add(sound, Play(text, effect.seconds));
    // The reverb is made from the dry mix before any of it is added back.
    Add(sound, Reverb(sound, 0.8), effect.room);
    // Fades over 30% of the length but at most half a second: 0.12 s for an effect of 0.4 s, and
    // 0.5 s for one of 2.6 s.
    FadeOut(sound, std::min(0.5, effect.seconds * 0.3));

    double loudest = 1e-9;
    size_t step = size_t(kRate * 0.1);
    // Windows of a tenth of a second overlap by three quarters, so a short hit falls well inside
    // one of them. Windows that run past the end are still divided by the full length and so count
    // as quieter.
    for (size_t i = 0; i < sound.Size(); i += step / 4) {
      double power = 0;
      for (size_t k = i; k < std::min(sound.Size(), i + step); k++) {
        power += sound.left[k] * sound.left[k] + sound.right[k] * sound.right[k];
      }
      // The mean square over both channels, hence the division by two.
      loudest = std::max(loudest, power / step / 2);
    }
    // Turns the mean square into an amplitude by its root. Measuring the loudest window rather
    // than the whole keeps trailing silence from making a short sound too loud.
    Scale(sound, FromDecibels(effect.level) / sqrt(loudest));
    double peak = Peak(sound), ceiling = FromDecibels(-1.5);
    // Sharp attacks can peak far above their loudness, so what passes -1.5 dB is limited after
    // levelling. The limiter takes two sounds, and an empty one fills the second place.
    if (peak > ceiling) {
      Sound silence(0);
      LimitTogether(sound, silence, ceiling);
    }
    WriteOgg(sound, folder + "/" + effect.name + ".ogg", 4);
    printf("%-14s %4.1f s\n", effect.name, effect.seconds);
  }
}
