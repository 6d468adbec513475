/*
 * Packs small bundles in memory, saves them in the data folder and opens them again, to see that
 * good ones load and bad ones are refused with a reason. Song is registered for packs, so a bundle
 * may hold one that refers to a text beside it. Save writes to the same file each time, so a
 * bundle replaces the one before. Many tests build content that is small on disk but huge once
 * unpacked, copied or drawn, and check that loading stops in time.
 */
#include "engine/storage/Bundle.h"

#include <cstring>
#include <ctime>

#include "engine/assets/PackClasses.h"
#include "engine/assets/Resources.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/storage/Files.h"
#include "tests/engine/EngineTest.h"

namespace {

class Song : public Asset {
 public:
  std::string title;
  Ref<TextAsset> chart;
  FIELDS(title, chart)
};
REGISTER_FOR_PACKS(Song);

}  // namespace

class BundleTest : public EngineTest {
 protected:
  std::string Save(const std::string& bytes) {
    const std::string file = Files::Data() + "/bundles/s1-easy";
    Files::Write(file, bytes);
    return file;
  }
  // The chart is not among the listed names and is reached only through the song. The list is in
  // another order than the sorted files, so a test can tell which of the two is given back.
  std::string Pack() const {
    return PackBundle("s1", {"Songs/tide.asset.json", "Maps/Boat.json"},
                      {{"Maps/Boat.json", R"({"name":"Boat","children":[{"name":"Sail"}]})"},
                       {"Charts/tide.txt", "la la"},
                       {"Songs/tide.asset.json",
                        R"({"is":")" + ClassOf<Song>().name + R"(","title":"Tide","chart":"Charts/tide"})"}});
  }
};

TEST_F(BundleTest, LoadsByNameAndGoesWithOrWithoutItsObjects) {
  const std::string file = Save(Pack());
  Ref<Bundle> bundle = Bundle::Open(file);
  ASSERT_TRUE(bundle);
  EXPECT_EQ(bundle->Name(), "s1");
  EXPECT_EQ(bundle->AssetNames(), (std::vector<std::string>{"Songs/tide.asset.json", "Maps/Boat.json"}));
  Ref<Song> song = bundle->Load<Song>("Songs/tide.asset.json");
  ASSERT_TRUE(song);
  EXPECT_EQ(song->chart->text, "la la");
  Ref<SceneObject> boat = bundle->Load<SceneObject>("Maps/Boat.json");
  Ref<SceneObject> copy = Instantiate(boat);
  EXPECT_FALSE(bundle->Load<SceneObject>("Maps/Ship"));

  // The bundle itself goes, but what was loaded from it stays usable.
  bundle->Unload(false);
  EXPECT_FALSE(bundle);
  EXPECT_EQ(song->title, "Tide");
  bundle = Bundle::Open("file://" + file);
  // An address is taken as well as a path, and a name also without its last ending. The song is
  // read anew, since the first one belonged to the bundle that is gone.
  Ref<Song> again = bundle->Load<Song>("Songs/tide.asset");
  EXPECT_NE(again, song);
  // This time the bundle takes its objects along. The earlier song and the copy of the boat do not
  // belong to it and stay.
  bundle->Unload(true);
  EXPECT_FALSE(again);
  EXPECT_TRUE(song && copy->Find("Sail"));
}

TEST_F(BundleTest, PicturesThatStayTakeNoMemoryWhileNobodyShowsThem) {
  const std::string photo = Files::Read("tests/engine/assets/Pictures/photo.jpg").value_or("");
  Bundle* bundle = Bundle::Open(Save(PackBundle("s1", {"photo.jpg"}, {{"photo.jpg", photo}})));
  const auto* texture = bundle->Load<Texture>("photo");
  // Copied before the pixels are let go, to compare with what comes back later.
  const std::vector<uint8_t> pixels = texture->Pixels();
  texture->OnGpu();
  bundle->Unload(false);
  Resources::ReleaseUnused();
  // The pixels are dropped although the bundle is closed, so there must still be a way to get them
  // again when someone asks.
  EXPECT_TRUE(texture->WaitsForSource());
  EXPECT_EQ(texture->Pixels(), pixels);
}

TEST_F(BundleTest, OpensInTheBackground) {
  const auto load = Bundle::OpenInBackground(Save(Pack()));
  const auto none = Bundle::OpenInBackground(Files::Data() + "/nothing");
  EXPECT_FALSE(load->done);
  Step();
  EXPECT_TRUE(load->done && load->bundle);
  EXPECT_EQ(load->progress, 1);
  // A load that fails is done as well, or whoever waits for it would wait for ever.
  EXPECT_TRUE(none->done && !none->bundle);
}

TEST_F(BundleTest, HostileFilesGiveAnErrorAndNoBundle) {
  const std::string good = Pack();
  // A name stands in the archive more than once, so all places are changed. Both texts must have
  // the same length, here 15, or the lengths and offsets stored in the archive would no longer
  // fit.
  const auto renamed = [&good](std::string_view from, std::string_view to) {
    std::string bytes = good;
    for (size_t at = 0; (at = bytes.find(from, at)) != bytes.npos; ++at) bytes.replace(at, from.size(), to);
    return bytes;
  };
  // The first file's size when unpacked, in its own header and in the list at the end.
  const auto sized = [&good](uint32_t size) {
    std::string bytes = good;
    // The archive keeps its numbers with the lowest byte first, which is how this copy writes them
    // on common processors.
    std::memcpy(&bytes[bytes.find("PK\x03\x04") + 22], &size, sizeof size);
    std::memcpy(&bytes[bytes.find("PK\x01\x02") + 24], &size, sizeof size);
    return bytes;
  };
  std::map<std::string, std::string> many;
  // Naming a key is enough to make an entry with an empty file.
  for (int i = 0; i < 10001; ++i) many[std::to_string(i)];
  const struct {
    std::string bytes, problem, orOfLibrary;  // newer ones look at more themselves
  } cases[] = {
      {"<html>Please log in</html>", "Not a zip archive", {}},
      {good.substr(0, good.size() / 2), "Not a zip archive", "Possibly truncated"},
      {renamed("Charts/tide.txt", "../../tide.text"), "bad file name", {}},
      {renamed("Charts/tide.txt", "/harts/tide.txt"), "bad file name", {}},
      {sized(600 << 20), "too large when unpacked", "Zip archive inconsistent"},
      {sized(20), "damaged file", "Zip archive inconsistent"},
      {PackBundle("s1", {}, many), "too many files", {}},
      {PackBundle("s1", {"Maps/Boat.json"}, {}), "\"Maps/Boat.json\" is missing", {}},
      {PackBundle("", {}, {}), "it has no name", {}},
  };
  for (const auto& [bytes, problem, orOfLibrary] : cases) {
    log.Clear();
    EXPECT_FALSE(Bundle::Open(Save(bytes))) << problem;
    const std::string start = "s1-easy is no asset bundle: ";
    // The library may notice the damage before the bundle's own checks do, so either reason will
    // do, but the beginning must name the file.
    EXPECT_TRUE(log.Has(start + problem) || (!orOfLibrary.empty() && log.Has(start + orOfLibrary)))
        << log.Lines().at(0).text;
  }
}

TEST_F(BundleTest, TemplatesThatDoubleEachTimeAreRefused) {
  std::map<std::string, std::string> files{
      {"0.json", R"({"Text":{"text":"a little long, so that it adds up"}})"}};
  // Each template holds the one before it twice, so the last would have 2^39 copies of the text,
  // from 40 tiny files.
  for (int i = 1; i < 40; ++i) {
    const std::string inner = R"({"from":")" + std::to_string(i - 1) + R"("})";
    files[std::to_string(i) + ".json"] = R"({"children":[)" + inner + "," + inner + "]}";
  }
  Bundle* bundle = Bundle::Open(Save(PackBundle("trap", {"39.json"}, files)));
  ASSERT_TRUE(bundle);
  bundle->Load<SceneObject>("39.json");
  EXPECT_TRUE(log.Has("too many objects"));
  // The limit is for one load and not for the pack: this one makes 2^5 = 32 texts, 63 objects in
  // all, and passes after the refusal.
  EXPECT_TRUE(bundle->Load<SceneObject>("5.json"));
  EXPECT_LT(Referable::CountAll(), 1'000'000u);
}

// One of a single colour has some bytes there, and takes 64 MB here.
TEST_F(BundleTest, PicturesMayNotFillTheMachineTogether) {
  // The length is given because the text holds zero bytes, at which it would otherwise end. There
  // are no pixels behind the head, so the size has to be judged from the head alone.
  const std::string head("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\x10\0\0\0\x10\0", 24);  // 4096 x 4096
  std::map<std::string, std::string> files;
  for (const char* name : {"a.png", "b.png", "c.png", "d.png", "e.png"}) files[name] = head;
  for (const char* name : {"1.json", "2.json"}) files[name] = R"({"SpriteRenderer": {"sprite": "a"}})";
  Bundle* bundle = Bundle::Open(Save(PackBundle("big", {}, files)));
  ASSERT_TRUE(bundle);
  // Both need the same picture. If it were counted twice, the fourth one below would be refused
  // already: four take 256 MB, and the fifth would make it 320 MB.
  for (const char* name : {"1", "2"}) bundle->LoadInBackground(name);  // both read it, but it's there once
  Step(3);
  for (const char* name : {"a", "b", "c", "d"}) EXPECT_TRUE(bundle->Load<Sprite>(name)) << name;
  EXPECT_FALSE(bundle->Load<Sprite>("e"));
  EXPECT_TRUE(log.Has("e: the pack's pictures are too large together"));
}

TEST_F(BundleTest, ManyChildrenOfOneNameAreNotComparedWithEachOther) {
  std::string children;
  for (int i = 0; i < 50'000; ++i) children += std::string(i ? "," : "") + R"({"name":"a"})";
  Bundle* bundle =
      Bundle::Open(Save(PackBundle("crowd", {"a.json"}, {{"a.json", R"({"children":[)" + children + "]}"}})));
  // Taken after the bundle is open, so only the loading counts. Comparing each child with all
  // others would take over a billion comparisons.
  const std::clock_t start = std::clock();
  EXPECT_EQ(bundle->Load<SceneObject>("a.json")->Children().size(), 50'000u);
  EXPECT_LT(std::clock() - start, 3 * CLOCKS_PER_SEC);
}

TEST_F(BundleTest, DamagedBytesAreNoticedOrDoNoHarm) {
  const std::string good = Pack();
  // Turns over all bits of every third byte, one at a time. The bundle is then either refused or
  // gives the song whole; a song with wrong content is what must not happen.
  for (size_t i = 0; i < good.size(); i += 3) {
    std::string bytes = good;
    bytes[i] ^= 0xFF;
    Bundle* bundle = Bundle::Open(Save(bytes));
    if (!bundle) continue;
    const Song* song = bundle->Load<Song>("Songs/tide.asset.json");
    EXPECT_TRUE(song && song->title == "Tide" && song->chart) << "byte " << i;
    // Takes the song along, so that the next round reads it from its own bytes.
    bundle->Unload(true);
  }
}
