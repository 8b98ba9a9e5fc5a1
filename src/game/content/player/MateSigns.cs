using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Content;

/// <summary>What players read about each squad-mate during a mission: his name above his head, and his health in the strip.</summary>
internal static class MateSigns
{
    /// <summary>The number of mates for whom the strip has room. No mission calls more.</summary>
    private const int MostPlates = 2;

    /// <summary>Adds the name above a mate's head.</summary>
    public static void AddName(SceneObject mate)
    {
        if (LevelController.Instance?.displays.canvas is not { } displays)
            return;
        var body = mate.Get<PlayerController>()!;
        body.playerNameBillboarder = displays.AddRect("Name", Place.Center(0, 0, 0, 26), tag =>
        {
            tag.Add<Image>(static back =>
            {
                back.color = Look.Plate;
                back.radius = 8;
                back.takesPointer = false;
            });
            body.playerNameText = tag.AddText("", Lettering.Tag, Place.Center(0, 0), Look.Bone);
            tag.Add<NameTag>(name => (name.owner, name.text, name.group) = (mate, body.playerNameText, tag.Add<Group>()));
        });
    }

    /// <summary>Adds a mate's portrait and health to the strip, beside the leader's.</summary>
    /// <param name="dress">Gives a soldier the mate's looks for the portrait.</param>
    public static void AddPlate(SceneObject mate, Action<SceneObject> dress)
    {
        int place = GhostController.Instance!.getSpawnedGhosts().Count - 1;
        if (place >= MostPlates || Scenes.Find("Player display") is not { } display)
            return;
        const float Left = 56, Width = PlayerDisplay.MateWidth - Left - 10;
        var picture = Studio.Photograph(96, 96, CameraShot.Face, dress);
        display.AddRect("Mate", Place.BottomLeft(PlayerDisplay.MatesX + PlayerDisplay.MateWidth * place, 0, PlayerDisplay.MateWidth,
            FreePart.StripHeight), plate =>
        {
            var light = plate.AddBox(Place.TopLeft(-5, 10, 58, 58), Color.Clear, 12);
            plate.AddPortrait(picture, Place.TopLeft(0, 15, 48, 48));
            plate.Add<HealthAlarm>(alarm => (alarm.health, alarm.light) = (mate.Get<HealthHandler>()!, light));
            plate.AddText(mate.Get<GhostMovementHandler>()!.ghostTag, Lettering.Tag, Place.TopLeft(Left, 27, Width));
            plate.Add<MatePlate>(shown =>
            {
                shown.health = mate.Get<HealthHandler>()!;
                shown.all = plate.Add<Group>();
                shown.bar = plate.AddBar(1, Look.Sky, Place.TopLeft(Left, 42, Width, 12), Look.SkyWell);
            });
        });
    }

    /// <summary>Follows its owner until he dies or leaves. It fades during a fight, and where it covers something.</summary>
    private sealed class NameTag : Element
    {
        private const float Height = 142, Margin = 16, FadeSeconds = 0.4f;

        public SceneObject owner = null!;
        public Text text = null!;
        public Group group = null!;

        /// <summary>Until it is beside its owner, it would seem to be somebody else's.</summary>
        protected override void Awake() => DurationElement.Hide(rectTransform);

        protected override void LateUpdate()
        {
            if (!owner.IsAlive())
            {
                SceneObject.Destroy(sceneObject);
                return;
            }
            rectTransform.SetWidth(text.preferredWidth + Margin);
            DurationElement.Follow(rectTransform, owner, Height);
            bool isShown = owner.activeInHierarchy && !Fight.throng.isNear
                && SignOrder.HasRoom(rectTransform, SignRank.Name, rectTransform.size);
            group.alpha = owner.activeInHierarchy ? Motion.ApproachInGame(group.alpha, isShown ? 1 : 0, FadeSeconds) : 0;
        }
    }

    /// <summary>Shows a mate's health until he leaves. It dims when he is down, and a message tells what becomes of him.</summary>
    private sealed class MatePlate : Component
    {
        private const float Dim = 0.4f, DimSeconds = 1.5f; // it isn't dim yet when the light of the last hit shows

        public HealthHandler health = null!;
        public Bar bar = null!;
        public Group all = null!;

        private bool _isDown;

        protected override void Update()
        {
            if (!health.IsAlive())
            {
                SceneObject.Destroy(sceneObject);
                return;
            }
            bar.value = health.getHealthPercentage();
            all.alpha = Motion.Approach(all.alpha, health.isDead() ? Dim : 1, DimSeconds);
            if (health.isDead() == _isDown)
                return;
            _isDown = !_isDown;
            if (_isDown)
                Fight.leader?.Get<IngameTextHandler>()?.showNews(
                    string.Format(Localizer.text("MATE_DOWN"), health.Get<GhostMovementHandler>()!.ghostTag), 4, () => _isDown);
        }
    }
}
