namespace Grimsquad.Screens;

/// <summary>Who the player is: his figures, what he has achieved, the friends that he brings along, and the best players if there are others.</summary>
public sealed class ProfileScreen : GameScreen
{
    private const float Width = 1440, Height = 856, Left = 424;

    private Text _name = null!, _note = null!;

    public static void Show() => Open<ProfileScreen>(order: 30);

    public override void Close()
    {
        ProfileNews.inst?.Refresh();
        SceneObject.Destroy(sceneObject);
    }

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("PROFILE"), Width, Height, panel =>
    {
        LayPlayer(panel);
        _note = panel.AddText("", Lettering.StrongBody, Place.TopRight(32, 136, 1), Look.Soft);
        List<(string nameId, ProfilePage page)> pages = [("ACHIEVEMENTS", AddPage<AchievementsPage>())];
        if (InviteLadder.isOn && GiftNaviBar.inst?.invitation is { code: not "" } invitation)
            pages.Add(("FRIENDS", AddPage<FriendsPage>(page => page.invitation = invitation)));
        if (BestPlayersPage.isThere)
            pages.Add(("BEST_PLAYERS", AddPage<BestPlayersPage>()));
        var tabs = panel.AddTabs(Place.TopLeft(Left, 108, 700, 56), [.. pages.Select(static page => Localizer.text(page.nameId))]).WithPageKeys();
        _note.rectTransform.SetWidth(Width - Left - 32 - tabs.length - 24);
        tabs.onSelected.Bind(Select);
        Select(0);

        T AddPage<T>(Action<T>? configure = null) where T : ProfilePage, new()
        {
            T page = null!;
            panel.AddRect(typeof(T).Name, Place.Fill(Left, 180, 32, 32), added =>
            {
                added.SetActive(false);
                page = added.Add(configure);
            });
            return page;
        }

        void Select(int selected)
        {
            for (int i = 0; i < pages.Count; i++)
                pages[i].page.sceneObject.SetActive(i == selected);
            _note.text = pages[selected].page.note;
        }
    }, Close);

    protected override void OnEnable()
    {
        base.OnEnable();
        GameData.Instance.PlayerNameChanged += ShowName;
        ShowName(GameData.Instance.getPlayerName());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        GameData.Instance?.PlayerNameChanged -= ShowName;
    }

    private void LayPlayer(SceneObject panel)
    {
        var game = GameData.Instance;
        var room = panel.AddBox(Place.TopLeft(32, 108, 360, 430), Color.Hex("35506B"), 12);
        room.endColor = Look.Tile;
        room.sceneObject.AddIcon(Pictures.Photograph(game.getSelectedCharacterId(), 720, 860, Shot.Figure with { height = 2.45f, middle = new Vector3(0, 1.02f, 0) }), Place.Fill());
        _name = panel.AddText("", Lettering.Title, Place.TopLeft(34, 580, 208));
        _name.hasMarks = false;
        _name.minSize = 18;
        panel.AddButton(Localizer.text("RENAME"), ButtonKind.Quiet, Place.TopLeft(262, 556, 130, 48), NamePopup.Show, static face => face.size = 20);
        long minutes = game.GetApplicationRunningTime() / 60;
        (string nameId, string value)[] figures =
        [
            ("RANK", Utils.FormatCount(game.getPlayerLevel())), ("PROFILE_MISSIONS", Utils.FormatCount(game.getHighestCompletedLevel() + 1)), ("MISSION_STARS", Utils.FormatCount(game.Player.starsCount)),
            ("PROFILE_KILLS", Utils.FormatCount(game.Player.totalKills)), ("PROFILE_TIME", string.Format(Localizer.text("HOURS_AND_MINUTES"), minutes / 60, minutes % 60)),
        ];
        for (int i = 0; i < figures.Length; i++)
        {
            panel.AddText(Localizer.text(figures[i].nameId), Lettering.Small, Place.TopLeft(34, 636 + i * 40), Look.Soft);
            panel.AddText(figures[i].value, Lettering.StrongSmall.At(22), Place.TopRight(Width - 392, 636 + i * 40));
        }
    }

    private void ShowName(string name) => _name.text = name;
}

/// <summary>A page of the profile.</summary>
public abstract class ProfilePage : Component
{
    /// <summary>What stands above it at the right.</summary>
    public virtual string note => "";

    /// <summary>Where the plate at its foot stands.</summary>
    protected static readonly Place Foot = Place.AlongBottom(0, 128);

    protected abstract void Lay(SceneObject page);

    protected override void Awake() => Lay(sceneObject);
}
