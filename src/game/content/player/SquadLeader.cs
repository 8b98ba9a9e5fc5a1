using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Puts the player into a scene.</summary>
public static class SquadLeader
{
    /// <summary>The camera stands so from him.</summary>
    public static readonly Vector3 CameraOffset = new Vector3(-10, 12, -10) * 1.15f;

    /// <summary>So it stands in missions whose streets run another way than to the upper right, and sees less far.</summary>
    private static readonly Vector3 AlongStreet = new(-18.5f, 14.25f, -0.5f);
    private const float FarAlongStreet = 85;

    /// <summary>
    /// Has a squad leader enter who can be played at once, with camera, display, and whatever of a mission he needs and the scene
    /// lacks. Called while a scene is built he comes when it wakes; he is <see cref="LevelController.player"/> then.
    /// </summary>
    /// <param name="who">Without a name it is whom the profile has selected.</param>
    /// <param name="lands">Comes down by parachute, and can't shoot for three seconds.</param>
    public static void Enter(Vector3 position, CharacterIds? who = null, float heading = 45, bool lands = false) =>
        _ = new SceneObject("Entrance", entrance => entrance.Add<Entrance>(added =>
            (added.who, added.place, added.heading, added.lands) = (who, position, heading, lands)));

    /// <summary>Makes the level's player, with his display. He sleeps until he is switched on.</summary>
    public static SceneObject Create(LevelController level, float heading = 45)
    {
        if (level.unitDisplays == null)
            UnitDisplays.Provide(level);
        level.player = PlayerTemplate.Player.Create(rotation: Headings.ToRotation(heading), configure: static sleeper => sleeper.SetActive(false));
        PlayerDisplay.Create(level);
        return level.player;
    }

    /// <summary>Lets him come down by parachute where he stands.</summary>
    public static void Land(SceneObject player)
    {
        FilmArrival();
        player.Add<ParachuteLandingAnimationHandler>();
    }

    /// <summary>Follows somebody with the camera of play, which takes a while to come from another one.</summary>
    public static void Film(SceneObject player, float blendTime = 0)
    {
        if (Camera.main == null)
            _ = new SceneObject("Main Camera", static camera => camera.Add<Camera>());
        bool isAlongStreet = GameData.Instance?.GetCurrentMission() is { JoystickMoveAngle: var angle } && GameData.Instance.getSessionLevelFilePath() != "" && MathF.Abs(angle + 45) > 0.001f;
        var offset = isAlongStreet ? AlongStreet : CameraOffset;
        _ = new SceneObject("CameraFollowPlayer", rig =>
        {
            rig.Add<CameraRig>(film =>
            {
                (film.follow, film.lookAt, film.followOffset, film.blendTime) = (player.transform, player.transform, offset, blendTime);
                if (isAlongStreet)
                    film.farClip = FarAlongStreet;
            });
            rig.Add<CameraFollow>(follow =>
            {
                (follow.player, follow.offset, follow.introOffset, follow.fieldOfView, follow.isSoft) = (player.transform, offset, offset * 0.72f, 35, true);
                (follow.forwardOffset, follow.walkOffset, follow.nearOffset) = (1.4f, 1.4f, 1);
                (follow.yEndOffset, follow.endDescendPerSecond) = (offset.Y * 0.7f, 0.5f);
            });
            rig.Add<VirtualCameraShake>();
        });
    }

    /// <summary>Provides a low look up at whoever comes down. Whoever lets him come moves it there.</summary>
    public static void FilmArrival() => LevelController.Instance!.actionShotCamera ??= new SceneObject("CameraActionShot", static shot =>
    {
        shot.transform.localPosition = new Vector3(-15, 17, -15);
        shot.transform.LookAt(new Vector3(0, 3, 0));
        shot.Add<CameraRig>();
        shot.Add<WideFormat>(static format => format.stripes = AddStripes());
    });

    /// <summary>Lie below the displays, whose plates can still be read.</summary>
    private static CinemaStripes AddStripes()
    {
        CinemaStripes stripes = null!;
        Canvas.Create("Cinema", canvas =>
        {
            canvas.Get<Canvas>()!.takesFocus = false;
            stripes = canvas.Add<CinemaStripes>(film =>
            {
                film.TopStripe = canvas.AddBox(Place.AlongTop(-CinemaStripes.Height, CinemaStripes.Height), Look.Night, 0).rectTransform;
                film.BottonStripe = canvas.AddBox(Place.AlongBottom(-CinemaStripes.Height, CinemaStripes.Height), Look.Night, 0).rectTransform;
            });
        }, order: LevelController.LowestDisplay - 1);
        return stripes;
    }

    /// <summary>The picture is that of a film while this camera leads.</summary>
    private sealed class WideFormat : Component
    {
        public CinemaStripes stripes = null!;

        private bool _isClear;

        protected override void OnEnable() => stripes.Close();

        protected override void Update()
        {
            if (!_isClear)
                Clear(true);
        }

        protected override void OnDisable()
        {
            if (stripes.IsAlive())
                stripes.Open();
            Clear(false);
        }

        /// <summary>Before a mission has begun there are no displays yet, and when it is over they stay away.</summary>
        private void Clear(bool isClear)
        {
            if (LevelController.Instance is not { gameRunning: true } level)
                return;
            _isClear = isClear;
            level.ClearForFilm(isClear);
        }
    }

    /// <summary>Lets the player in as soon as there is a profile.</summary>
    [Order(-2000)]
    private sealed class Entrance : Component
    {
        public CharacterIds? who;
        public Vector3 place;
        public float heading;
        public bool lands;

        private bool _isOver;

        protected override void Awake()
        {
            if (GameData.Instance == null!)
            {
                Tables.Create();
                _ = new SceneObject("GameData", state => state.Add<GameData>());
            }
            if (LevelInfo.Instance == null)
                _ = new SceneObject("LevelInfo", info => info.Add<LevelInfo>());
            if (LevelController.Instance == null)
                _ = new SceneObject("LevelController", level =>
                {
                    level.Add<LevelController>();
                    level.Add<LevelMusic>(Music.Provide);
                });
            LetIn();
        }

        protected override void Update() => LetIn();

        private void LetIn()
        {
            if (_isOver || GameData.Instance!.Player == null!)
                return;
            _isOver = true;
            if (who is { } selected)
                GameData.Instance.Player.selectedCharacterId = selected;
            var level = LevelController.Instance!;
            var player = Create(level, heading);
            player.transform.position = place;
            Film(player, lands ? 0.8f : 0);
            if (lands)
                Land(player);
            player.SetActive(true);
            GameData.Instance.ClearAllMultipliersBesidesFirstOne();
            level.gameRunning = true;
            SceneObject.Destroy(sceneObject);
        }
    }
}
