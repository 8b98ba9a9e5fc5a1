/*
 * Draws the achievements as a street of houses that grow by a floor from one to the next, above a
 * plate that leads to the leaderboard. LayStreet compares the player's rank with the rank each
 * achievement needs, and gives each RankHouse the windows to light now and those to light a moment
 * later. That delay depends on the old value of Achievements.seen, so the street has to be laid
 * before OnEnable overwrites it. ProfileNews counts the same difference between earned and seen
 * for its mark.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows each achievement as a house, with a window for each rank that it needs.</summary>
public sealed class AchievementsPage : ProfilePage
{
    public override string note => string.Format(Localizer.text("MAP_PAGE"), Achievements.earned, Achievements.Count);

    protected override void Lay(SceneObject page)
    {
        page.AddRect("Street", Place.AlongTop(0, 484), LayStreet);
        // True for the built-in server and also when there is no server at all.
        bool isKeptHere = FennickServer.inst is not { isBuiltIn: false };
        var plate = page.AddEntry(Foot, Icons.Squad.line, 60, Localizer.text(isKeptHere ? "PROFILE_GUEST" : "PROFILE_KEPT"),
            Localizer.text(isKeptHere ? "PROFILE_GUEST_HINT" : "PROFILE_KEPT_HINT"), tint: Look.Soft);
        plate.AddButton(Localizer.text("BOARD_BEST"), ButtonKind.Ordinary, Place.Right(24, 0, 290, 72),
            static () => GameScreen.Open<BestPlayersLeaderboard>(order: 35), static face => (face.icon, face.size) = (Icons.Trophy, 24))
            .WithKey(Key.B);
    }

    /// <summary>
    /// Showing the page counts as seeing the achievements, so their windows don't light up late
    /// again next time.
    /// </summary>
    protected override void OnEnable() => Achievements.seen = Achievements.earned;

    private static void LayStreet(SceneObject street)
    {
        int rank = GameData.Instance.Player.level, seen = Achievements.seen;
        street.AddBox(Place.Fill(), Color.Hex("1C1F2C"), 12).endColor = Color.Hex("4A4058");
        street.AddBox(Place.AlongBottom(0, 100), Look.Tile, 12);
        street.AddBox(Place.AlongBottom(88, 12), Look.Face, 0);
        for (int i = 0; i < Achievements.Count; i++)
        {
            int needed = Achievements.RankOf(i);
            bool isEarned = rank >= needed, isNext = !isEarned && i == Achievements.earned;
            float x = 20 + i * 192;
            // An earned but unseen house starts one window short, and RankHouse adds it later.
            // With 10 ranks needed and rank 12, it shows 9 windows first and then 10.
            int shown = isEarned && i >= seen ? needed - 1 : Math.Min(rank, needed);
            street.AddRect<RankHouse>(Achievements.NameOf(i), Place.BottomLeft(x, 100, 176, 76 + (i + 1) * RankHouse.Floor),
                house =>
                {
                    // Draw makes five windows for each floor, so a house opens at its achievement
                    // only if RankOf(i) is 5 * (i + 1).
                    house.floors = i + 1;
                    house.lit = Math.Min(rank, needed);
                    house.shown = shown;
                });
            street.AddText(Achievements.NameOf(i), Lettering.StrongBody, Place.BottomLeft(x + 88, 58),
                isEarned || isNext ? Look.Bone : Look.Soft).align = TextAlign.Center;
            street.AddText(isEarned ? Localizer.text("MISSION_STAR_EARNED") : string.Format(Localizer.text("RANK_NUMBER"), needed),
                Lettering.Small, Place.BottomLeft(x + 88, 26), isEarned ? Look.Mint : Look.Soft).align = TextAlign.Center;
        }
    }

    /// <summary>A house with five windows on each floor. Windows light up with the ranks; newly reached ones after a short delay.</summary>
    private sealed class RankHouse : Graphic
    {
        public const float Floor = 60;

        private const float Delay = 0.7f;

        public int floors, lit, shown;

        private float _since;

        protected override void Update()
        {
            // Time adds up only while windows are missing, so a house that starts complete does no
            // work here.
            if (shown < lit && (_since += Time.realDelta) > Delay)
                shown = lit;
        }

        protected override void Draw(Painter painter)
        {
            var rect = rectTransform.rect;
            // With three floors, isNext begins at 11 lit windows and isOpen at 15. An open house
            // is therefore also isNext, which is why the paint below tests isOpen first.
            bool isOpen = shown == floors * 5, isNext = shown > (floors - 1) * 5;
            var wall = new Rect(rect.x, rect.y, rect.width, floors * Floor + 16);
            var paint = isOpen ? Look.Face : isNext ? Look.Tile.Times(1.1f) : Color.Hex("2C3041");
            painter.Box(new Rect(wall.right - 44, wall.top, 20, 34), Color.Mix(paint, Look.Line, 0.4f), 3);
            painter.Box(wall, paint);
            PanelFace.DrawRoof(painter, new Rect(wall.x - 8, wall.top - 6, wall.width + 16, 20), isOpen ? Look.Sky : Look.Roof,
                isOpen ? Look.Sky.Times(0.55f) : Look.RoofSill, 4, 5);
            for (int i = 0; i < floors * 5; i++)
            {
                // Windows fill from left to right and from the bottom floor up: number 7 is the
                // third window on the second floor.
                var window = new Rect(wall.x + 12 + i % 5 * 31.5f, wall.y + 16 + i / 5 * Floor, 26, 36);
                painter.Box(window, i >= shown ? Look.Well : isNext ? Look.Lamp : Color.Mix(Look.Lamp, paint, 0.62f), 3);
            }
        }
    }
}
