/*
 * Draws two gallery scenes and a film, and checks them by single pixels, allocation counts and the
 * order of events. Frames have to run before a draw, since effects need time to build up. The
 * pixel checks look for brightness or for a known color at a place worked out from the layout.
 */
#include "engine/effects/video_player.h"
#include "engine/platform/screen.h"
#include "engine/render/render_texture.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/content/gui_test.h"

namespace engine {
namespace {

using test::IsColor;

class EffectGallery : public test::GuiTest {
protected:
    EffectGallery() { Screen::Resize(540, 960); }

    // Rotates before each frame, so the effects see their parent moving as they update.
    void TurnCarousel(int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            Carousel->Rotate({0, 4, 0});
            RunFrames();
        }
    }

    Weak<Transform> Carousel;
};

TEST_F(EffectGallery, InTheWorldWithoutAllocating) {
    Scenes::Load("EffectGallery");
    Carousel = Named<Transform>("Carousel");
    // Turns for a while first, so that buffers have grown to full size before allocations are
    // counted and there is something to see in the picture.
    TurnCarousel(105);
    Draw("effects");
    EXPECT_GT(PixelOver({-3.5f, 1, 12}).r, 240) << "fire";
    EXPECT_GT(PixelOver({-2.5f, 1.25f, 0.5f}).r, 240) << "the beam";

    const test::AllocationCounter counter;
    TurnCarousel(60);
    // Looks at allocations, not growth, so memory taken and given back within a frame would also
    // fail.
    EXPECT_EQ(counter.Allocations(), 0);
}

TEST_F(EffectGallery, InTheGui) {
    Scenes::Load("GuiEffectGallery");
    RunSeconds(1.2);
    Draw("gui_effects");

    const Rect card = AreaOf("Card");
    int litInside = 0;
    // Walks two rows across the screen: one inside the card, where some pixels must be lit, and
    // one 4 pixels outside its edge, where the background must show at each step because the
    // effect is clipped.
    for (float x = 30; x < 510; ++x) {
        // The comparison counts as 0 or 1, so the sum is the number of bright pixels in the row.
        litInside += PixelAt({x, card.PointAt({0, 0.15f}).y}).r > 60;
        ASSERT_THAT(PixelAt({x, card.PointAt({0, 0}).y - 4}), IsColor(Color::FromRgb(0x0E1526))) << "clipped";
    }
    EXPECT_GT(litInside, 5);
    EXPECT_THAT(PixelAt(card.Center()), IsColor(Color::FromRgb(0xFFC933))) << "the later sibling covers them";

    EXPECT_THAT(PixelAt(AreaOf("Halo").Center()), IsColor(Color::FromRgb(0x0E1526)));
    EXPECT_GT(PixelAt(AreaOf("Halo").PointAt({0.95f, 0.5f})).b, 200);
    // Compares the screen with the texture's own pixels, so the expected color follows whatever
    // the monitor happens to show.
    const Picture watched = Content::Load<RenderTexture>("gallery/monitor")->ReadPixels();
    EXPECT_THAT(PixelAt(AreaOf("Monitor").PointAt({0.5f, 0.4375f})), IsColor(watched.At(128, 112).ToColor(), 20));
    EXPECT_THAT(PixelAt(AreaOf("Monitor").PointAt({0.5f, 0.9f})), IsColor(Color::FromRgb(0x2A3658)));
}

TEST_F(EffectGallery, AFilmAnswersLaterAndEndsOnItsLastFrame) {
    ShowScreen("{name: Film, Image: {}, VideoPlayer: {clip: gallery/film}}");
    const auto player = Named<VideoPlayer>("Film");
    std::string heard;
    player->OnPrepared += [&] { heard += 'P'; };
    player->OnSeekCompleted += [&] { heard += 'S'; };
    player->OnEnded += [&] { heard += 'E'; };

    player->Prepare();
    // Prepare only makes a request. The answer comes with a later frame, so listeners can be added
    // right after the call.
    EXPECT_EQ(heard, "");
    RunFrames();
    // Nothing is shown before Play, even when the film is prepared.
    EXPECT_FALSE(player->Display->IsEnabled());
    player->Play();
    RunSeconds(0.7);
    EXPECT_EQ(player->Display->GetSprite(), player->Clip()->Frames[1]);
    // The time lies far beyond the end. The seek is answered in a later frame, so heard is still P
    // here, and the film then ends on its last picture, Frames[2].
    player->Seek(99);
    EXPECT_EQ(heard, "P");
    RunSeconds(0.4);
    EXPECT_EQ(heard, "PSE");
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(player->Display->GetSprite(), player->Clip()->Frames[2]);
}

}  // namespace
}  // namespace engine
