using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Writes a mail to the publisher's support. It shows the whole mail, including the data that the game adds.</summary>
public sealed class HelpScreen : GameScreen
{
    private const float TopicWidth = 624;

    private const int Order = 50;

    private static readonly (IconSet icon, string nameId)[] Topics =
        [(Icons.Receipt, "HELP_PAID"), (Icons.Cards, "HELP_PROGRESS"), (Icons.Bolt, "HELP_CRASH"), (Icons.Mail, "HELP_OTHER")];

    /// <summary>A letter that the player hasn't sent. It is there again when the screen opens next.</summary>
    private static readonly SceneValue<string> Draft = new(static () => "");

    private string _errorCode = "";
    private Action _onClosed = static () => { };
    private int _topic;
    private bool _hasReport = true, _isSent;
    private InputField _input = null!;
    private Text _subject = null!;
    private SceneObject _topics = null!, _letter = null!, _report = null!;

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
        Draft.value = _isSent ? "" : _input.text;
        SceneObject.Destroy(sceneObject);
        _onClosed();
    }

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("HELP"), 1360, panel =>
    {
        panel.AddLine(Place.AlongTop(0, 524), 32, page =>
        {
            page.AddColumn(Place.AlongLeft(0, TopicWidth), 12, column =>
            {
                column.AddSection(Localizer.text("HELP_WHAT"), 12, section =>
                    _topics = section.AddColumn(Place.AlongTop(0, 0), 8).sceneObject);
                AddLinks(column);
            });
            _letter = page.AddRect("Letter", Place.Fill(), LayLetter).Grow();
        });
        panel.AddLine(Place.AlongTop(0, 108), 16, foot =>
        {
            foot.AddToggle(_hasReport, Place.Left(0, 0), isOn =>
            {
                _hasReport = isOn;
                ShowReport();
            });
            foot.AddNamed(Localizer.text("HELP_REPORT"), Localizer.text("HELP_REPORT_HINT"), Lettering.StrongBody, Lettering.Small);
            foot.AddButton(Localizer.text("COPY"), ButtonKind.Ordinary, Place.Left(0, 0, 200, 108), CopyReport,
                static face => (face.icon, face.size) = (Icons.Copy, 26));
            foot.AddButton(Localizer.text("HELP_SEND"), ButtonKind.Main, Place.Left(0, 0, 424, 108), Send, static face => face.size = 32)
                .WithKey(Key.Enter, PadButton.South);
        });
        Choose(_topic);
    }, Close, gap: 28);

    private static void AddLinks(SceneObject column)
    {
        (string nameId, string address)[] links =
            [("HELP_QUESTIONS", settings.supportPage == "" ? "" : ErrorReporting.SupportSite(settings.supportPage)),
                ("PRIVACY", settings.privacyPage), ("HELP_TERMS", settings.termsPage)];
        if (links.All(static link => link.address == ""))
            return;
        column.AddText(Localizer.text("HELP_PAGES"), Lettering.StrongSmall, color: Look.Soft);
        column.AddPages(Place.AlongTop(0, 52), links);
    }

    private void LayLetter(SceneObject letter)
    {
        letter.AddBox(Place.Fill(), Look.Well, 10);
        letter.AddBox(Place.AlongTop(0, 116), Look.Tile, 10);
        letter.AddBox(Place.AlongTop(100, 16), Look.Tile, 0);
        letter.AddColumn(Place.AlongTop(20, 0, 24, 24), 18, head =>
        {
            AddFact(head, Localizer.text("HELP_TO"), settings.supportMail == "" ? Localizer.text("HELP_TO_NOBODY") : settings.supportMail,
                Lettering.StrongSmall);
            _subject = AddFact(head, Localizer.text("HELP_SUBJECT"), "", Lettering.StrongSmall);
        });
        _input = letter.AddTextArea(Localizer.text("HELP_WRITE"), Place.AlongTop(124, 106, 8, 8), characterLimit: 1000);
        _input.line.size = Lettering.Small.size;
        _input.text = Draft.value;
    }

    /// <summary>Chooses a topic. For missing purchases it also asks the shop at once, which often solves the problem.</summary>
    private void Choose(int topic)
    {
        _topic = topic;
        _subject.text = Localizer.text(Topics[topic].nameId);
        foreach (var entry in _topics.transform)
            SceneObject.Destroy(entry.sceneObject);
        for (int i = 0; i < Topics.Length; i++)
            AddTopic(i);
        if (topic == 0 && !InternetConnectionManager.isConnected)
            CheckInternetConnection.Tell();
        else if (topic == 0 && MenuStateManager.Instance != null)
            ShopManager.Instance?.ComeHome();
        ShowReport();
    }

    private void AddTopic(int topic)
    {
        var (icon, nameId) = Topics[topic];
        bool isChosen = topic == _topic;
        var entry = _topics.AddEntry(Place.TopLeft(0, 0, TopicWidth, 88), icon.line, 44, Localizer.text(nameId),
            Localizer.text($"{nameId}_HINT"), isChosen ? Look.Bone : null, isChosen ? Look.Ink : Look.Soft);
        entry.Add<RowFace>(face => face.plain = isChosen ? Look.Bone : Look.Tile).control =
            isChosen ? null : entry.MakeButton(() => Choose(topic));
    }

    private void ShowReport()
    {
        if (_report.IsAlive())
            SceneObject.Destroy(_report);
        _report = _letter.AddColumn(Place.AlongTop(240, 0, 24, 16), 3, report =>
        {
            report.Add<Group>(group => group.alpha = _hasReport ? 1 : 0.25f);
            report.AddText(Localizer.text("HELP_ADDED"), Lettering.StrongSmall, color: Look.Soft);
            foreach (var (name, value) in Describe())
                AddFact(report, name, value, Lettering.Small).hasEvenDigits = true;
        }).sceneObject;
    }

    private static Text AddFact(SceneObject column, string name, string value, Lettering lettering)
    {
        var line = column.AddLine(Place.AlongTop(0, 0), 8);
        line.AddText(name, Lettering.Small, color: Look.Soft).WithWidth(140);
        return line.AddText(value, lettering).Grow();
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
        _isSent = true;
        OutsideLinks.OpenLetter(settings.supportMail, _subject.text, letter, () =>
        {
            Clipboard.text = letter;
            Toast.Show(Localizer.text("HELP_COPIED"));
        });
    }
}
