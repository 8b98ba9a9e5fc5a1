using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Puts the player into a scene.</summary>
public static class SquadLeader
{
    /// <summary>The camera's offset from the player, in metres.</summary>
    public static readonly Vector3 CameraOffset = new Vector3(-10, 12, -10) * 1.25f;

    /// <summary>The camera's offset in missions whose streets don't run to the upper right. There it also sees less far.</summary>
    private static readonly Vector3 AlongStreet = new(-18.5f, 14.25f, -0.5f);
    private const float FarAlongStreet = 85;

    private static GameData game => GameData.Instance;

    /// <summary>Creates the level's player. He sleeps until <see cref="Wake"/>.</summary>
    public static SceneObject Create(LevelController level, float heading = 45)
    {
        if (level.displays.canvas == null)
            UnitDisplayKit.Provide(level);
        return level.player = PlayerTemplate.Player.Create(rotation: Headings.ToRotation(heading),
            configure: static sleeper => sleeper.SetActive(false));
    }

    /// <summary>Wakes the level's player where he stands, and gives him his display.</summary>
    public static void Wake(LevelController level)
    {
        var display = PlayerDisplay.Create(level);
        level.player!.SetActive(true);
        display.SetActive(true);
    }

    /// <summary>
    /// Lets the player land by parachute where he stands. He can walk from the start, but shoots and uses gear only after three seconds.
    /// </summary>
    public static void Land(SceneObject player)
    {
        FilmArrival();
        player.Add<ParachuteLandingAnimationHandler>();
    }

    /// <summary>Makes the gameplay camera follow the player. It blends over from the current camera within the given seconds.</summary>
    public static void Film(SceneObject player, float blendTime = 0)
    {
        if (Camera.main == null)
            _ = new SceneObject("Main Camera", static camera => camera.Add<Camera>());
        bool isAlongStreet = GameData.Find()?.run.mission is { JoystickMoveAngle: var angle }
            && game.run.levelFilePath != "" && MathF.Abs(angle + 45) > 0.001f;
        var offset = isAlongStreet ? AlongStreet : CameraOffset;
        _ = new SceneObject("CameraFollowPlayer", rig =>
        {
            rig.Add<CameraRig>(film =>
            {
                film.follow = player.transform;
                film.lookAt = player.transform;
                film.followOffset = offset;
                film.blendTime = blendTime;
                if (isAlongStreet)
                    film.farClip = FarAlongStreet;
            });
            rig.Add<CameraFollow>(follow =>
            {
                follow.player = player.transform;
                follow.offset = offset;
                follow.introOffset = offset * 0.72f;
                follow.fieldOfView = 35;
                follow.isSoft = true;
                follow.forwardOffset = 2.4f;
                follow.walkOffset = 2.4f;
                follow.crowdRoom = 0.12f;
                follow.nearOffset = FreePart.Lift;
                (follow.yEndOffset, follow.endDescendPerSecond) = (offset.Y * 0.7f, 0.5f);
            });
            rig.Add<VirtualCameraShake>();
            rig.Add<HiddenPeople>();
        });
    }

    /// <summary>Provides the camera that films arrivals. The caller moves it into place.</summary>
    public static void FilmArrival() => LevelController.Instance!.actionCamera ??= new SceneObject("CameraActionShot", static shot =>
    {
        shot.transform.localPosition = ActionCamera.Offset;
        shot.transform.LookAt(new Vector3(0, 3, 0));
        shot.Add<CameraRig>(static film => film.isFilm = true);
        shot.Add<WideFormat>(static format => format.stripes = AddStripes());
    }).Add<ActionCamera>();

    /// <summary>Creates the cinema stripes, below the displays so that they stay readable.</summary>
    private static CinemaStripes AddStripes()
    {
        CinemaStripes stripes = null!;
        Canvas.Create("Cinema", canvas =>
        {
            canvas.Get<Canvas>()!.takesFocus = false;
            stripes = canvas.Add<CinemaStripes>(film =>
            {
                film.TopStripe = AddStripe(Place.AlongTop(-CinemaStripes.Height, CinemaStripes.Height));
                film.BottonStripe = AddStripe(Place.AlongBottom(-CinemaStripes.Height, CinemaStripes.Height));
            });

            RectTransform AddStripe(Place place) => canvas.AddBox(place with { pivot = new(0.5f) }, Look.Night, 0).rectTransform;
        }, order: LevelController.LowestDisplay - 1);
        return stripes;
    }

    /// <summary>Shows cinema stripes and hides the displays while this camera is active.</summary>
    private sealed class WideFormat : Component
    {
        public CinemaStripes stripes = null!;

        private bool _isClear;

        protected override void OnEnable() => stripes.Close();

        protected override void Update()
        {
            if (!_isClear && LevelController.Instance is { gameRunning: true } level) // before, there are no displays yet
                level.ClearForFilm(_isClear = true);
        }

        protected override void OnDisable()
        {
            if (stripes.IsAlive())
                stripes.Open();
            _isClear = false;
            LevelController.Instance?.ClearForFilm(false);
        }
    }
}
