/*
 * Lays out a special event with fixed sample values: five stages in a row, the character won at
 * the end, the ways to get tickets, and the stage to play now at the foot. Lay holds the list of
 * stages and hands them to AddStage one by one, which decides from the index alone whether a stage
 * is won, next or locked. The other parts are written out on their own and read nothing from that
 * list. When the stage to play changes, the head, AddStage and AddFoot must therefore be changed
 * together.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The month's special event: its stages, whom one can win, and where tickets come from.</summary>
internal sealed class SpecialEventPage : MenuPanel
{
    private const float StageWidth = 228, StageHeight = 344, Gap = 30, FinalWidth = 356;

    /// <summary>
    /// LeaguePage returns the same id and the same sign.
    /// </summary>
    public override string nameId => "LIVE_EVENTS";
    public override Sign sign => Icons.Trophy;
    public override bool hasTown => true;

    protected override void Lay(SceneObject panel)
    {
        panel.AddHead("Parcels home", "Until 30 December. Stage 3 of 5");
        panel.AddWayBack(420);
        (TournamentGameMode mode, string goal, string reward, Sprite picture)[] stages =
        [
            (TournamentGameMode.GATHER_PRESENTS, "12 presents", "400", Icons.Coin.solid), (TournamentGameMode.KILLING_FEAST, "80 infected", "10", Icons.Gem.solid), (TournamentGameMode.GATHER_PRESENTS, "12 presents", "900", Icons.Coin.solid),
            (TournamentGameMode.HORDE, "Under 3:20", "20", Icons.Gem.solid), (TournamentGameMode.GATHER_PRESENTS, "12 presents", "Nadia", Icons.Cards.solid),
        ];
        for (int i = 0; i < stages.Length; i++)
            AddStage(panel, i, stages[i].mode, stages[i].goal, stages[i].reward, stages[i].picture);
        AddFinal(panel);
        AddTickets(panel);
        AddFoot(panel);
    }

    private static void AddStage(SceneObject panel, int index, TournamentGameMode mode, string goal, string reward, Sprite picture)
    {
        // Exactly one of the three holds for any index: 0 and 1 are won, 2 is next, 3 and 4 are
        // locked. The picture, colours and badge below all follow from this.
        bool isWon = index < 2, isNext = index == 2, isLocked = index > 2;
        // Stages follow each other at steps of 258, the width of one and a gap.
        var place = Sinking(Place.TopLeft(Left + 8 + index * (StageWidth + Gap), 300, StageWidth, StageHeight));
        // Adds a light ground behind the next stage, before the house so that it lies beneath it.
        // It is 28 wider and 16 higher, and moving it by half of each lets it stand out evenly, 14
        // at the sides and 8 above and below.
        if (isNext)
            panel.AddBox(place with { position = place.position + new Vector2(-14, 8), size = place.size + new Vector2(28, 16) }, Look.Bone, 15).outline = 4;
        panel.AddHouse($"Stage {index + 1}", place, house =>
        {
            if (isNext)
                house.Get<PanelFace>()!.wall = Look.Face;
            if (isWon)
                house.AddSeal(Icons.Check, Place.TopRight(10, 14, 30, 30), Look.Mint);
            if (isLocked)
                house.AddIcon(Icons.Lock.line, Place.TopRight(8, 13, 32, 32), Look.Soft);
            // Won stages fade the most, locked ones less but without colour, and only the next one
            // is shown in full.
            house.AddIcon(Pictures.Of(mode), Place.Top(0, 46, 228, 228), Color.White.WithAlpha(isWon ? 0.4f : isLocked ? 0.55f : 1)).isGrey = isLocked;
            // Gathering has a name of its own on this page; the other modes take theirs from
            // EventPieces.
            house.AddText(mode == TournamentGameMode.GATHER_PRESENTS ? "Gathering" : EventPieces.NameOf(mode), Lettering.Small, Place.Top(0, 250), Look.Soft);
            var ink = isWon ? Look.Soft : Look.Bone;
            house.AddText(goal, Lettering.StrongBody, Place.Top(0, 280), ink);
            // Unlike the picture of the mode, the reward fades only once it is won, so that of a
            // locked stage stays clear.
            house.AddSigned(picture, reward, Lettering.StrongBody.At(22), Place.Top(0, 318), ink, Color.White.WithAlpha(isWon ? 0.5f : 1));
        }, isNext ? Look.Bone : isWon ? Look.Face : null);
    }

    /// <summary>
    /// Begins higher than the stages but ends level with them: 132 and 512 make 644, as do 300 and
    /// 344.
    /// </summary>
    private static void AddFinal(SceneObject panel) => panel.AddHouse("Nadia", Sinking(Place.TopRight(Right + 8, 132, FinalWidth, 512)), static house =>
    {
        // The third rarity colours both the room and the house, and the word "Epic" belongs to it.
        // Another rarity needs the index changed in both places and the word with it.
        var top = Color.Mix(Look.Rarities[2], Color.Hex("1A1C28"), 0.42f);
        var room = house.AddBox(Place.AlongTop(PanelFace.LowRoof, 366, 16, 16), top, 0);
        room.endColor = Color.Mix(top, Look.Wall, 0.72f);
        room.sceneObject.AddRect<LitWindows>("Windows", Place.Fill());
        // The photograph is taken at 680 by 800 and shown at 311 by 366, which is the same shape,
        // so the figure is not stretched. Its height is that of the room.
        room.sceneObject.AddIcon(Studio.Photograph(CharacterIds.CHARACTER_SANTA, 680, 800, new Shot(208, 10, 2.55f, new Vector3(0, 1.14f, 0))), Place.Top(0, 2, 311, 366));
        house.AddText("Joins you after stage 5", Lettering.StrongBody, Place.Bottom(0, 58));
        house.AddText("Freezes, then shatters", Lettering.Small, Place.Bottom(0, 28), Look.Soft);
    }, Look.Rarities[2], "Epic");

    private static void AddTickets(SceneObject panel)
    {
        // Stands 144 above the foot line, which is the 128 of the plate below and a gap of 16.
        var plate = panel.AddBox(Place.BottomLeft(Left, Bottom + 144, 1920 - Left - Right, 208), Look.Wall, 12).sceneObject;
        plate.AddSigned(Icons.Ticket.solid, "3 tickets", Lettering.Label, Place.TopLeft(28, 44));
        plate.AddText("A try costs one, from stage 4 on two, won or lost. Each month starts with at least 10.", Lettering.Body, Place.TopRight(32, 44), Look.Soft);
        // Shares the plate among three entries with four gaps of 16, one before each entry and one
        // after the last. The 4 and the 3 depend on the number of ways below.
        float width = (1920 - Left - Right - 4 * 16) / 3f;
        (Sign sign, string text, string hint)[] ways = [(Icons.Video, "Watch a film", "Once a day"), (Icons.Gem, "Buy three", "For the impatient"), (Icons.Box, "Find them", "In the supply boxes of any mission")];
        for (int i = 0; i < ways.Length; i++)
        {
            // The index decides the look: the first way has a line icon and a plain button, the
            // second a button with a price, the third no button since there is nothing to press.
            // Reordering the list would give the buttons to the wrong entries.
            var way = plate.AddEntry(Place.TopLeft(16 + i * (width + 16), 88, width, 104), i == 0 ? ways[i].sign.line : ways[i].sign.solid, 48, ways[i].text, ways[i].hint);
            if (i == 0)
                way.AddButton("+1", ButtonKind.Ordinary, Place.Right(16, 0, 104, 72));
            else if (i == 1)
                way.AddButton("", ButtonKind.Ordinary, Place.Right(16, 0, 144, 72), null, static face => face.size = 26).WithPrice(Icons.Gem, "30");
        }
    }

    private static void AddFoot(SceneObject panel)
    {
        var plate = panel.AddBox(Place.BottomLeft(Left, Bottom, 1228, 128), Look.Wall, 12).sceneObject;
        plate.AddBox(Place.Left(24, 0, 80, 80), Look.Bone, 10).sceneObject.AddText("3", new Lettering(40, FontWeight.Bold), Place.Center(0, 0), Look.Ink);
        plate.AddText("Bring 12 presents within 2:00", Lettering.Label, Place.TopLeft(128, 40));
        plate.AddText("Gathering. Reaching the goal ends it at once.", Lettering.Body, Place.TopLeft(128, 84), Look.Soft);
        plate.AddText("Your best", Lettering.Small, Place.TopRight(32, 40), Look.Soft);
        plate.AddText("7", Lettering.Title, Place.TopRight(32, 82));
        // The price is one ticket because the stage to play is the third. By the rule stated in
        // AddTickets it would be two from the fourth on.
        panel.AddButton("Play", ButtonKind.Main, Place.BottomRight(Right, Bottom, 440, 128), null, static face => face.size = 38).WithPrice(Icons.Ticket, "1").WithKey(Key.Enter, PadButton.South);
    }
}
