/*
 * Follows pictures from the network or an object to the screen. ImageLoader asks a simulated
 * server, keeps good answers in a file and decides by age whether to ask again; the pictures
 * differ in width, so the width on show tells which answer it came from. GuestPicture limits the
 * pixels of all decoded pictures together, and RenderUtil draws an object into a PNG. Much of this
 * runs as routines, so results are there only after a Step.
 */
#include "engine/assets/Resources.h"
#include "engine/core/Numbers.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/net/Http.h"
#include "engine/storage/Files.h"
#include "engine/ui/Image.h"
#include "game/foundation/image/GuestPicture.h"
#include "game/foundation/image/ImageLoader.h"
#include "game/foundation/image/RenderUtil.h"
#include "game/foundation/widgets/UiUtils.h"
#include "game/save/CachedAssetStorage.h"
#include "tests/game/GameTest.h"

namespace {

class PicturesTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    file = Files::Data() + "/banners/1.png";
    // Reads `reply` when a request is answered, so a test changes the server by changing that
    // member.
    Http::Answer("*", [this](const HttpRequest&) { return reply; });
    reply.body = Picture(2);
    SceneObject* object = SceneObject::Make("Banner");
    loader = object->Add<ImageLoader>();
    loader->image = object->Add<Image>();
  }

  static std::string Picture(int width) {
    const std::unique_ptr<Texture> texture(Texture::Make(width, 1));
    return texture->ToPng();
  }
  // "2 new": the width of the picture that shows, and whether it was asked for.
  std::string Load(int hours = -1) {
    // Counted before the call, so one more request afterwards means "new".
    const size_t asked = Http::Sent().size();
    loader->LoadFromUrl("https://tunefray.example/1.png", file, hours);
    // The limit keeps a load that never ends from hanging the test.
    for (int i = 0; i < 100 && loader->isLoading; ++i) Step();
    Step();
    if (!loader->Object()->IsActive()) return "hidden";
    return ToText(loader->image->sprite->Size().x) + (Http::Sent().size() > asked ? " new" : " kept");
  }

  ImageLoader* loader;
  HttpReply reply;
  std::string file;
};

TEST_F(PicturesTest, ABannerIsKeptUntilItIsOld) {
  EXPECT_EQ(Load(), "2 new");
  reply.body = Picture(3);
  EXPECT_EQ(Load(), "2 kept");
  // With 0 hours the kept picture is too old at once. The new one replaces it in the file, so the
  // next call finds a width of 3 there.
  EXPECT_EQ(Load(0), "3 new");
  EXPECT_EQ(Load(), "3 kept");
  CachedAssetStorage::SetCachedTime(DateTime::UtcNow() - Duration::Days(999),
                                    "https://tunefray.example/1.png");
  reply.status = 503;
  EXPECT_EQ(Load(), "hidden");
  reply.status = 200;
  EXPECT_EQ(Load(), "3 new");  // the old one has become no younger
  // Young enough to be kept but unreadable, so it has to be fetched again.
  Files::Write(file, "half a pict");
  reply.body = Picture(4);
  EXPECT_EQ(Load(), "4 new");
}

TEST_F(PicturesTest, ASlowPictureDoesNotTakeThePlaceOfTheNext) {
  EXPECT_EQ(Load(), "2 new");
  reply.body = Picture(3);
  // Not waited for: the next load begins while this one is under way. Its answer, 3 wide, must be
  // dropped when it arrives later.
  loader->LoadFromUrl("https://tunefray.example/slow.png", Files::Data() + "/banners/slow.png");
  EXPECT_EQ(Load(), "2 kept");
  Step(20);
  EXPECT_EQ(loader->image->sprite->Size().x, 2);
}

TEST_F(PicturesTest, WhatIsNoPictureIsNotKept) {
  // The server reports success here, so only decoding shows that it isn't a picture. The 404 after
  // it has a good picture as its body and is refused all the same.
  reply.body = "<html>Please log in</html>";
  EXPECT_EQ(Load(), "hidden");
  reply = {.status = 404, .body = Picture(2), .error = "not found"};
  EXPECT_EQ(Load(), "hidden");
  // A file written by either answer would make the next load use it instead of asking.
  EXPECT_FALSE(Files::Exists(file));
  reply = {.status = 200, .body = Picture(2)};
  EXPECT_EQ(Load(), "2 new");
  loader->LoadFromUrl("", file);
  EXPECT_FALSE(loader->Object()->IsActive());
}

TEST_F(PicturesTest, ManyLargeOnesShareALimit) {
  // Larger than the 1024 to which a side is cut. Twenty at that size would be 20 * 1024 * 1024 =
  // 20971520 pixels, over the limit of 1 << 24 = 16777216, so later ones have to become smaller.
  const std::unique_ptr<Texture> large(Texture::Make(1100, 1100));
  const std::string png = large->ToPng();
  std::vector<std::unique_ptr<TextureSprite>> pictures;
  const auto decode = [&](const std::string& bytes) {
    Routine<std::unique_ptr<TextureSprite>> decoding = GuestPicture::Decode(bytes);
    // Gets all it needs as parameters, which a coroutine keeps in its own frame. Captures would
    // belong to the lambda, which is gone when `decode` returns while the routine still waits.
    const auto keep = [](Routine<std::unique_ptr<TextureSprite>> decoding,
                         std::vector<std::unique_ptr<TextureSprite>>* to) -> Routine<> {
      to->push_back(co_await std::move(decoding));
    };
    return loader->StartRoutine(keep(std::move(decoding), &pictures));
  };
  const auto pixels = [&pictures] {
    float sum = 0;
    for (const auto& picture : pictures) sum += picture->Size().x * picture->Size().y;
    return sum;
  };
  for (int i = 0; i < 20; ++i) decode(png);
  EXPECT_TRUE(pictures.empty()) << "not in this frame";
  Step();
  ASSERT_EQ(pictures.size(), 20u);
  EXPECT_EQ(pictures[0]->Size(), (Vec2{1024, 1024}));
  EXPECT_LT(pixels(), float(1 << 24));
  const TextureSprite& last = *pictures.back();
  EXPECT_GT(last.Size().x, 50);
  // Fewer pixels must not make a smaller sprite: its size in the world stays the same.
  EXPECT_NEAR(last.LocalRect().width, pictures[0]->LocalRect().width, 0.5f)
      << "as large as ever in the world";

  // Destroying the sprites gives their share of the limit back. The stopped routine must give up
  // its share too, and deliver nothing.
  pictures.clear();
  decode(png);
  decode(png).Stop();  // nobody waits for it any more
  Step();
  ASSERT_EQ(pictures.size(), 1u);
  EXPECT_EQ(pictures[0]->Size().x, 1024) << "there is room again";
}

TEST_F(PicturesTest, ImagesGetTheHeightOfTheirSprite) {
  loader->image->sprite = Sprite::Make(Texture::Make(200, 100));
  UiRect& rect = loader->image->Area();
  rect.SetSizeDelta({50, 7});
  // The width stays and the height follows the sprite: 50 * 100 / 200 = 25. Without a sprite there
  // is no ratio, so the size is left alone.
  UiUtils::FitImageHeightToSprite(*loader->image);
  EXPECT_EQ(rect.SizeDelta(), (Vec2{50, 25}));
  loader->image->sprite = nullptr;
  UiUtils::FitImageHeightToSprite(*loader->image);
  EXPECT_EQ(rect.SizeDelta(), (Vec2{50, 25}));
}

TEST_F(PicturesTest, APortraitShowsAllOfItsObjectAlone) {
  const auto square = [](Vec3 at, Color color) {
    SceneObject* object = SceneObject::Make("Square");
    object->SetPosition(at);
    auto* renderer = object->Add<SpriteRenderer>();
    const uint8_t white[] = {255, 255, 255, 255};
    // One white pixel at one pixel per unit makes a square of 1 by 1 around its position, tinted
    // by the renderer's color.
    renderer->sprite = Sprite::Make(Texture::Make(1, 1, white), {}, {0.5f, 0.5f}, 1);
    renderer->color = color;
    return object;
  };
  SceneObject* head = square({5, 0, 0}, {1, 0, 0});
  // The child keeps its place at x = 8, so head and child together reach from 4.5 to 8.5: 4 units
  // on 8 pixels, two pixels each.
  square({8, 0, 0}, {0, 1, 0})->SetParent(head);
  square({6.5f, 0, 0}, {0, 0, 1});  // in the way, but not in the picture
  const Texture* portrait = RenderUtil::RenderToPng(*head, 8, 8, Files::Data() + "/made/me.png");
  const TextureSprite* read = RenderUtil::LoadSprite(Files::Data() + "/made/me.png");
  ASSERT_TRUE(read);
  const std::vector<uint8_t> pixels = portrait->Pixels();
  EXPECT_EQ(read->texture->Pixels(), pixels);
  std::string middle;
  for (int x = 0; x < 4; ++x) {
    // Takes every second pixel of row 4, four bytes per pixel. Red fills pixels 0 and 1, green 6
    // and 7; the blue square would cover 3 and 4 and turn the result into "r-bg".
    const uint8_t* pixel = &pixels[(4 * 8 + 2 * x) * 4];
    middle += pixel[0] ? 'r' : pixel[1] ? 'g' : pixel[2] ? 'b' : '-';
  }
  EXPECT_EQ(middle, "r--g");

  // An object without anything to draw has no bounds to fit the picture to, and must still get
  // through.
  RenderUtil::RenderToTexture(*SceneObject::Make("nothing"), 4, 4);
  EXPECT_FALSE(RenderUtil::LoadSprite(Files::Data() + "/made/you.png"));
}

}  // namespace
