/*
 * Shows how the interface copes with the game's languages, one tile for each. Build sets up a
 * grid, walks the Languages table and gives every entry a title, a paragraph and a button, then
 * adds a last tile in which AddCurrencies lists the currency icons. The texts are fixed samples,
 * kept here and not taken from the game's translations.
 */
namespace Grimsquad.Trials;

/// <summary>Texts in the game's languages, with long words, line breaks and system fonts.</summary>
internal static class LanguageSample
{
    /// <summary>
    /// Each entry gives the tile's title, the label of its button and a paragraph. The paragraph
    /// has one part in bold tags, so that bold letters are tried in each script too.
    /// </summary>
    private static readonly (string name, string button, string text)[] Languages =
    [
        ("English", "Play mission 21",
            "Place the turret behind a barrier and lead the infected past it. It keeps firing while you <b>reload</b>."),
        ("Deutsch", "Nächste Mission starten",
            "Stelle den Geschützturm hinter eine Straßensperre und locke die Infizierten vorbei. Er feuert weiter, während du <b>nachlädst</b>."),
        ("Русский", "Начать следующее задание",
            "Поставьте турель за заграждением и заманите заражённых мимо неё. Она стреляет, пока вы <b>перезаряжаетесь</b>."),
        ("Polski", "Rozpocznij następną misję",
            "Ustaw wieżyczkę za barierą i poprowadź zarażonych obok niej. Strzela dalej, gdy <b>przeładowujesz</b> broń."),
        ("中文", "开始任务", "把炮塔放在路障后面，引诱感染者从它旁边经过。在你<b>装弹</b>的时候，它会继续开火。"),
        ("日本語", "ミッションを開始", "タレットをバリケードの後ろに置き、感染者をその前に誘導しよう。<b>リロード</b>中も撃ち続ける。"),
        ("한국어", "임무 시작", "포탑을 바리케이드 뒤에 설치하고 감염자를 그 앞으로 유인하세요. <b>재장전</b>하는 동안에도 계속 발사합니다."),
    ];

    public static void Build(SceneObject canvas)
    {
        canvas.AddBox(Place.Fill(), Look.Night, 0);
        canvas.AddText("Languages", Lettering.Screen, Place.TopLeft(48, 76));
        Gallery.AddBackButton(canvas, Place.TopRight(32, 36, 280, 72));
        canvas.AddRect("Texts", Place.Fill(48, 140, 48, 48), grid =>
        {
            // On a canvas 1920 wide the margins leave 1824, enough for four cells: 4 * 440 + 3 *
            // 16 = 1808. The seven languages and the currencies then fill two rows exactly.
            grid.Add<GridLayout>(layout => (layout.cellSize, layout.spacing) = (new Vector2(440, 420), new Vector2(16)));
            foreach (var (name, button, text) in Languages)
            {
                // The place is left at its default because the grid layout sets where each tile
                // goes and how large it is.
                grid.AddRect(name, default, tile =>
                {
                    tile.Add<Image>(image => (image.color, image.radius) = (Look.Wall, 12));
                    tile.AddText(name, Lettering.Title, Place.TopLeft(24, 44));
                    // The lower margin of 120 keeps the text off the button, which is 80 high and
                    // sits 24 above the edge, leaving 16 between them.
                    tile.AddParagraph(text, Lettering.Body, Place.Fill(24, 84, 24, 120));
                    tile.AddButton(button, ButtonKind.Main, Place.AlongBottom(24, 80, 24, 24)).WithKey(Key.Enter);
                });
            }
            grid.AddRect("Currencies", default, AddCurrencies);
        });
    }

    private static void AddCurrencies(SceneObject tile)
    {
        tile.AddText("Currencies", Lettering.Title, Place.TopLeft(24, 44));
        int i = 0;
        foreach (string currency in CurrencyIcons.currencies)
        {
            // Five icons to a row, 82 apart, with rows 100 apart: i = 7 gives column 2 of row 1,
            // at (188, 190). Three rows fit in a tile 420 high, so there is room for fifteen
            // currencies.
            var (x, y) = (24 + i % 5 * 82, 90 + i / 5 * 100);
            // Every currency in the list must have an icon, since a missing one fails here on
            // null.
            tile.AddIcon(CurrencyIcons.GetIcon(currency)!.line, Place.TopLeft(x, y, 56, 56), Look.Bone);
            tile.AddText(currency, Lettering.Small, Place.TopLeft(x + 28, y + 70), Look.Soft).align = TextAlign.Center;
            i++;
        }
    }
}
