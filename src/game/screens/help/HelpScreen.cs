using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Writes a mail to the publisher's support. It shows the whole mail, including the data that the game adds.</summary>
public sealed class HelpScreen : GameScreen
{
    private const float Width = 1360, Height = 800, LetterWidth = 640, TopicWidth = 624;

    private const int Order = 50;

    private static readonly (Sign sign, string nameId)[] Topics =
        [(Icons.Receipt, "HELP_PAID"), (Icons.Cards, "HELP_PROGRESS"), (Icons.Bolt, "HELP_CRASH"), (Icons.Mail, "HELP_OTHER")];

    private string _errorCode = "";
    private Action _onClosed = static () => { };
    private int _topic;
    private bool _hasReport = true;
    private InputField _input = null!;
    private Text _subject = null!;
    private SceneObject _panel = null!, _letter = null!, _report = null!;
    private SceneObject? _topics;

    private static ServerSettings settings => FennickServer.inst?.settings ?? new ServerSettings();

    /// <param name="errorCode">The code of the error that led here, if any.</param>
    public static void Show(string errorCode = "", Action? onClosed = null) =>
        Open<HelpScreen>(Order,
            help =>
            {
                help._errorCode = errorCode;
                help._onClosed = onClosed ?? help._onClosed;
                help._topic = errorCode == "" ? Topics.Length - 1 : 2;
            });

    public override void Close()
    {
        SceneObject.Destroy(sceneObject);
        _onClosed();
    }

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("HELP"), Width, Height, panel =>
    {
        _panel = panel;
        panel.AddText(Localizer.text("HELP_WHAT"), Lettering.Label, Place.TopLeft(34, 128));
        LayLinks(panel);
        _letter = panel.AddRect("Letter", Place.TopRight(32, 108, LetterWidth, 524), LayLetter);
        panel.AddToggle(_hasReport, Place.BottomLeft(34, 64), isOn =>
        {
            _hasReport = isOn;
            ShowReport();
        });
        panel.AddText(Localizer.text("HELP_REPORT"), Lettering.StrongBody, Place.BottomLeft(136, 96));
        panel.AddText(Localizer.text("HELP_REPORT_HINT"), Lettering.Small, Place.BottomLeft(136, 64), Look.Soft);
        panel.AddButton(Localizer.text("COPY"), ButtonKind.Ordinary, Place.BottomRight(32 + 440, 32, 200, 108), CopyReport,
            static face => (face.icon, face.size) = (Icons.Copy, 26));
        panel.AddButton(Localizer.text("HELP_SEND"), ButtonKind.Main,
            Place.BottomRight(32, 32, 424, 108), Send, static face => face.size = 32)
            .WithKey(Key.Enter, PadButton.South);
        Choose(_topic);
    }, Close);

    private void LayLinks(SceneObject panel)
    {
        (string nameId, string address)[] links =
            [("HELP_QUESTIONS", settings.supportPage == "" ? "" : ErrorReporting.SupportSite(settings.supportPage)),
                ("PRIVACY", settings.privacyPage), ("HELP_TERMS", settings.termsPage)];
        if (links.Any(static link => link.address != ""))
            panel.AddText(Localizer.text("HELP_PAGES"), Lettering.StrongSmall, Place.TopLeft(34, 578), Look.Soft);
        panel.AddPages(Place.AlongTop(594, 52, 6), links);
    }

    private void LayLetter(SceneObject letter)
    {
        letter.AddBox(Place.Fill(), Look.Well, 10);
        letter.AddBox(Place.AlongTop(0, 116), Look.Tile, 10);
        letter.AddBox(Place.AlongTop(100, 16), Look.Tile, 0);
        letter.AddText(Localizer.text("HELP_TO"), Lettering.Small, Place.TopLeft(24, 34), Look.Soft);
        letter.AddText(settings.supportMail == "" ? Localizer.text("HELP_TO_NOBODY") : settings.supportMail, Lettering.StrongSmall,
            Place.TopLeft(150, 34));
        letter.AddText(Localizer.text("HELP_SUBJECT"), Lettering.Small, Place.TopLeft(24, 80), Look.Soft);
        _subject = letter.AddText("", Lettering.StrongSmall, Place.TopLeft(150, 80));
        _input = letter.AddTextArea(Localizer.text("HELP_WRITE"), Place.AlongTop(124, 106, 8, 8), characterLimit: 1000);
        _input.line.size = Lettering.Small.size;
    }

    /// <summary>Chooses a topic. For missing purchases it also asks the shop at once, which often solves the problem.</summary>
    private void Choose(int topic)
    {
        _topic = topic;
        _subject.text = Localizer.text(Topics[topic].nameId);
        SceneObject.Destroy(_topics);
        _topics = _panel.AddColumn(Place.TopLeft(32, 160, TopicWidth, 0), 8, topics =>
        {
            for (int i = 0; i < Topics.Length; i++)
                AddTopic(topics, i);
        }).sceneObject;
        if (topic == 0 && !InternetConnectionManager.isConnected)
            CheckInternetConnection.Tell();
        else if (topic == 0 && MenuStateManager.Instance != null)
            ShopManager.Instance?.ComeHome();
        ShowReport();
    }

    private void AddTopic(SceneObject topics, int topic)
    {
        var (sign, nameId) = Topics[topic];
        bool isChosen = topic == _topic;
        var entry = topics.AddEntry(Place.TopLeft(0, 0, TopicWidth, 88), sign.line, 44, Localizer.text(nameId),
            Localizer.text($"{nameId}_HINT"), isChosen ? Look.Bone : null, isChosen ? Look.Ink : Look.Soft);
        entry.Add<RowFace>(face => face.plain = isChosen ? Look.Bone : Look.Tile).control =
            isChosen ? null : entry.MakeButton(() => Choose(topic));
    }

    private void ShowReport()
    {
        if (_report.IsAlive())
            SceneObject.Destroy(_report);
        _report = _letter.AddRect("Report", Place.Fill(24, 240, 16, 8), report =>
        {
            report.Add<Group>(group => group.alpha = _hasReport ? 1 : 0.25f);
            report.AddText(Localizer.text("HELP_ADDED"), Lettering.StrongSmall, Place.TopLeft(0, 14), Look.Soft);
            report.AddColumn(Place.AlongTop(31, 0), 0, lines =>
            {
                foreach (var (name, value) in Describe())
                {
                    var line = lines.AddRect("Line", Place.AlongTop(0, 31));
                    line.AddText(name, Lettering.Small, Place.Left(0, 0), Look.Soft);
                    line.AddText(value, Lettering.Small, Place.Left(126, 0)).hasEvenDigits = true;
                }
            });
        });
    }

    private List<(string name, string value)> Describe()
    {
        List<(string name, string value)> lines =
        [
            (Localizer.text("HELP_GAME"), SVNRevision.Describe()),
            (Localizer.text("HELP_SYSTEM"), Shorten(ErrorReporting.system)),
            (Localizer.text("SETTINGS_PICTURE"), $"{Screen.width} × {Screen.height}"),
        ];
        if (_errorCode != "")
            lines.Add((Localizer.text("HELP_ERROR"), _errorCode));
        if (_topic == 1)
            lines.Add((Localizer.text("HELP_SAVES"),
                GameData.Find()?.FindBetterReplaced() is { } better ? ConnectionNotices.Describe(better)
                    : Localizer.text("HELP_NO_SAVES")));
        if (_topic == 2)
            lines.AddRange(SessionJournal.last.Select(static (line, i) => (i == 0 ? Localizer.text("HELP_LINES") : "", line)));
        return lines;
    }

    private static string Shorten(string text) => text.Length > 44 ? text[..43] + "…" : text;

    private string Write()
    {
        string text = _input.text.Trim();
        if (!_hasReport)
            return text;
        var report = Describe().Select(static line => line.name == "" ? line.value : $"{line.name}: {line.value}");
        return $"{text}\n\n--\n{string.Join('\n', report)}\n";
    }

    private void CopyReport()
    {
        Clipboard.text = ErrorReporting.BuildReportData(_errorCode == "" ? "0" : _errorCode);
        Toast.Show(Localizer.text("COPIED"));
    }

    private void Send()
    {
        string letter = Write();
        OutsideLinks.OpenLetter(settings.supportMail, _subject.text, letter, () =>
        {
            Clipboard.text = letter;
            Toast.Show(Localizer.text("HELP_COPIED"));
        });
    }
}
