/*
 * Lets single scene components run for a known time and compares the state they leave on their
 * object with a value worked out by hand. Each test builds its own SceneObject, adds the component
 * with its settings, and moves the clock on with RunSeconds or RunFrames, since nothing changes
 * between those calls except through SetActive or a direct call. Tests that set Time.scale to 0
 * show that the component goes by real time and not by the game's.
 */
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Presentation;

public sealed class SmallBehaviourTests : GameFixture
{
    [Fact]
    public void ABobbingObjectFollowsTheGamesTime()
    {
        var sign = new SceneObject("Sign", static sign => sign.transform.localPosition = new Vector3(1, 2, 3));
        // A quarter of the period of 2 s has passed after 0.5 s, so the sine is 1 and the height
        // is 2 + 0.5.
        sign.Add<SineMovement>(static bob => (bob.MaxPositionOffset, bob.SinePeroid) = (new Vector3(0, 0.5f, 0), 2));
        RunSeconds(0.5f);
        Assert.Equal(2.5f, sign.transform.localPosition.Y, 0.01f);
        sign.SetActive(false);
        // The game's time goes on while the sign is off. At 1.5 s the sine is -1, which gives 2 -
        // 0.5 = 1.5, and no frame runs before the check, so the height must be right at once.
        RunSeconds(1);
        sign.SetActive(true);
        Assert.Equal(1.5f, sign.transform.localPosition.Y, 0.01f);
    }

    [Fact]
    public void ASwingAddsToTheObjectsOwnRotation()
    {
        var flag = new SceneObject("Flag", static flag => flag.transform.localRotation = Headings.ToRotation(30, 40, 20));
        flag.Add<SineRotation>(static wind => (wind.MaxRotationOffset, wind.SinePeroid) = (new Vector3(10, 50, 15), 4));
        RunSeconds(1);
        // After a quarter of 4 s the full offset is added to each angle: 30 + 10, 40 + 50 and 20 +
        // 15. A quaternion and its negative are the same turn, hence the absolute value of the dot
        // product, which is 1 for equal rotations.
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(Headings.ToRotation(40, 90, 35), flag.transform.localRotation)), 0.0005f);
    }

    [Fact]
    public void ATextDriftsOffAndFadesTowardsTheEnd()
    {
        var gain = new SceneObject("Gain", new RectTransform()).Add<Text>(static text => text.color = new Color(1, 0.5f, 0));
        gain.sceneObject.Add<TextFloatFade>().Animate();
        RunSeconds(1);
        // The text is still opaque at 1 s, almost gone at 1.9 s and switched off by 2.1 s.
        Assert.Equal((2.5f, 1f), (MathF.Round(gain.transform.localPosition.Y, 1), gain.color.a));
        RunSeconds(0.9f);
        Assert.InRange(gain.color.a, 0.001f, 0.1f);
        RunSeconds(0.2f);
        Assert.False(gain.sceneObject.activeSelf);
    }

    [Fact]
    public void ASwingingCameraReturnsToItsFirstDirection()
    {
        var camera = new SceneObject("Camera");
        // With a frequency of 0 the camera does not swing, so the return is the one thing that
        // turns it.
        camera.Add<RotateObjectPingPong>(static watch => (watch.frequency, watch.ReturnToInitialRotationOnEnable) = (0, true));
        RunFrames(2);
        camera.SetActive(false);
        // The heading changes while the camera is off, because the return begins when it is
        // enabled. Half of the 90 degrees is left after 0.5 s.
        camera.transform.heading = 90;
        camera.SetActive(true);
        RunSeconds(0.5f);
        Assert.Equal(45, camera.transform.heading, 3f);
        RunSeconds(0.7f);
        Assert.Equal(0, Headings.Between(0, camera.transform.heading), 0.1f);
    }

    [Fact]
    public void APooledPuddleShrinksAndReturnsAtFullSize()
    {
        var puddle = new SceneObject("Puddle");
        puddle.Add<DelayedScaleAndDisable>(static lying => lying.Delay = 2);
        // The second round shows that the delay and the scale start afresh when the object is
        // enabled again.
        for (int use = 0; use < 2; use++)
        {
            RunSeconds(1.9f);
            Assert.Equal(Vector3.One, puddle.transform.localScale);
            RunSeconds(1.5f);
            Assert.True(puddle.activeSelf);
            Assert.True(puddle.transform.localScale.X < 0.01f);
            RunSeconds(0.3f);
            Assert.False(puddle.activeSelf);
            puddle.SetActive(true);
        }
    }

    [Fact]
    public void AnAnimationEventStartsAndStopsTheSoundsWithItsName()
    {
        var horn = new SceneObject("Horn").Add<AudioSource>(static source => (source.clip, source.loop) = (SteadySound.Clip(0.5f), true));
        // Two entries share the name REST. The muted one comes after the one that stops the horn,
        // so if it played its source, the horn would be heard as playing again.
        var sounds = horn.sceneObject.Add<AnimationEventToSoundMapper>(mapper => mapper.SoundEvents =
            [new("BLOW", AudioSourceToPlay: horn), new("REST", AudioSourceToPlay: horn) { StopInsteadOfPlaying = true },
                new("REST", AudioSourceToPlay: horn) { Mute = true }]);
        // Names are compared with their case, so this call finds no entry.
        sounds.SoundAnimationEvent("blow");
        Assert.False(horn.isPlaying);
        sounds.SoundAnimationEvent("BLOW");
        Assert.True(horn.isPlaying);
        sounds.SoundAnimationEvent("REST");
        Assert.False(horn.isPlaying);
    }

    [Fact]
    public void AMachineIsAwakeOnlyNearThePlayer()
    {
        var player = new SceneObject("Player");
        _ = new SceneObject("Level").Add<LevelController>(level => level.player = player);
        var machine = new SceneObject("Machine", static machine => machine.transform.localPosition = new Vector3(11, 0, 0));
        var hum = machine.AddChild("Hum", static hum => hum.SetActive(false));
        machine.Add<AwakeNearPlayer>(near => near.sleeper = hum);
        RunFrames(2);
        Assert.False(hum.activeSelf);
        // The distance falls from 11 to 9, and the limit for waking lies between them.
        player.transform.position = new Vector3(2, 0, 0);
        RunFrames(1);
        Assert.True(hum.activeSelf);
    }

    [Fact]
    public void RandomPicturesNeverRepeatInARow()
    {
        Sprite[] cards = [new RenderTarget(8, 8), new RenderTarget(8, 8), new RenderTarget(8, 8)];
        // The second round has a single picture, which has to repeat because there is no other to
        // change to.
        foreach (var shown in (Sprite[][])[cards, cards[..1]])
        {
            var image = new SceneObject("Card", new RectTransform()).Add<Image>();
            image.sceneObject.Add<RandomSpritePicker>(
                picker => (picker.sprites, picker.minWaitTime, picker.maxWaitTime) = (shown, 0.01f, 0.01f));
            for (int i = 0; i < 50; i++)
            {
                var last = image.sprite;
                // A frame lasts as long as the wait, so each one brings a new choice.
                RunFrames(1, 0.01f);
                Assert.Equal(shown.Length == 1, last == image.sprite);
            }
        }
    }

    [Fact]
    public void ANoticeFadesInAndOutEvenDuringAPause()
    {
        Time.scale = 0;
        var notice = new SceneObject("Notice");
        notice.Add<FadeOnEnable>(static fade => (fade.FadeTime, fade.DisableAfter) = (0.5f, 2));
        RunSeconds(0.25f);
        Assert.Equal(0.5f, notice.Get<Group>()!.alpha, 0.05f);
        RunSeconds(1.5f);
        Assert.Equal(1, notice.Get<Group>()!.alpha);
        // This reaches 2.65 s, past the 2 s of DisableAfter and a fade of 0.5 s.
        RunSeconds(0.9f);
        Assert.False(notice.activeSelf);
    }

    [Fact]
    public void CinemaStripesMoveInWithinASecondAndCanTurnBackHalfway()
    {
        Time.scale = 0;
        RectTransform[] stripes = [.. ((string[])["Top", "Bottom"]).Select(static name =>
            (RectTransform)new SceneObject(name, new RectTransform()).transform)];
        var film = new SceneObject("Film").Add<CinemaStripes>(film => (film.TopStripe, film.BottonStripe) = (stripes[0], stripes[1]));
        film.Close();
        RunSeconds(0.5f);
        Assert.Equal(0, stripes[0].anchoredPosition.Y, 2f);
        film.Open();
        // A whole move covers 90 units in a second, from 45 to -45 for the top stripe. A quarter
        // of a second back from the middle therefore gives 22.5, which shows that a move starts
        // from where the stripe is.
        RunSeconds(0.25f);
        Assert.Equal(22.5f, stripes[0].anchoredPosition.Y, 2f);
        film.Close();
        RunSeconds(1);
        Assert.Equal((-45f, 45f), (stripes[0].anchoredPosition.Y, stripes[1].anchoredPosition.Y));
    }

    [Fact]
    public void AFadeRunsOneActionInTheDarkAndOneHalfwayBack()
    {
        var cover = new SceneObject("Cover", new RectTransform()).Add<Image>();
        var fade = cover.sceneObject.Add<FadeInOut>();
        RunSeconds(0.5f);
        Assert.Equal(0, cover.color.a);
        List<float> acted = [];
        fade.Fade(0.5f, () => acted.Add(cover.color.a), () => acted.Add(cover.color.a));
        RunSeconds(1.2f);
        // The frames need not hit half darkness exactly, so the alpha is rounded to tenths.
        Assert.Equal([1, 0.5f], acted.ConvertAll(static alpha => MathF.Round(alpha * 10) / 10));
        Assert.Equal(0, cover.color.a);
    }
}
