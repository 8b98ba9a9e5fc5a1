/*
 * Lets the player type or paste a gift code, sends it to the server and shows the outcome in the
 * same popup. Lay builds the input, the foot and the two buttons; after that, ShowWriting,
 * ShowRefused and ShowAccepted switch these parts between three looks. OnOkBtn sends the code, and
 * HandleAnswer either grants the rewards or leads back to editing. _isAccepted and the windows'
 * isBad decide what the two buttons do next. Close hands over _chests, so the list has to be
 * filled before the panel goes.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Redeems gift codes. The contents are granted before they are shown, so nothing is lost if the panel is closed.</summary>
public sealed class ExchangePanel : GameScreen
{
    private const float FootHeight = 152;
    private const int MinLetters = 4, MaxLetters = 10;
    private const string Source = "ExchangeCode";

    private InputField input = null!;
    private CodeWindows _windows = null!;
    private Image checker = null!;
    private DisableableButton okBtn = null!, _sideButton = null!;
    private Text _about = null!;

    /// <summary>What stands between the code and the buttons.</summary>
    private SceneObject _foot = null!;
    /// <summary>
    /// Set by ShowAccepted and not taken back: from then on the main button closes the panel
    /// instead of sending, and changes of the text no longer redraw it.
    /// </summary>
    private bool _isAccepted;
    /// <summary>
    /// Empty until a code is accepted. Close passes it on in either case.
    /// </summary>
    private List<ChestHaul> _chests = [];

    public static void Show() => Open<ExchangePanel>(order: 50);

    /// <summary>Closes the panel and opens the code's chests. After them, the player is back in the settings.</summary>
    public override void Close()
    {
        SceneObject.Destroy(sceneObject);
        ChestOpeningPanelHandler.Open(_chests);
    }

    protected override void Lay(SceneObject canvas)
    {
        canvas.AddPopup(Localizer.text("CODE_TITLE"), 556, panel =>
        {
            panel.AddLine(Place.AlongTop(0, 32), 16, head =>
            {
                _about = head.AddText("", Lettering.Small, color: Look.Soft).Grow();
                checker = head.AddIcon(Icons.Check.line, 32);
            });
            LayInput(panel);
            _foot = panel.AddLine(Place.AlongTop(0, FootHeight), 12);
            panel.AddLine(Place.AlongTop(0, 88), 16, buttons =>
            {
                _sideButton = buttons.AddButton(" ", ButtonKind.Ordinary, Place.Left(0, 0, 180, 88), OnSideBtn,
                    static face => face.size = 26);
                okBtn = buttons.AddButton(" ", ButtonKind.Main, Place.Left(0, 0, 0, 88), OnOkBtn, static face => face.size = 30)
                    .WithKey(Key.Enter, PadButton.South).Grow();
            });
        }, Close);
        // Comes last, since it writes to the icon, the foot and both buttons made above. It also
        // replaces the blank labels that the buttons start with.
        ShowWriting();
    }

    protected override void Start() => BeginEdit();

    private void LayInput(SceneObject panel)
    {
        input = panel.AddRect<InputField>("Code", Place.AlongTop(0, 76));
        input.sceneObject.Add<TouchArea>();
        input.line = input.sceneObject.AddRect<InputLine>("Line", Place.Fill(), line => (line.field, line.enabled) = (input, false));
        _windows = input.sceneObject.AddRect<CodeWindows>("Windows", Place.Fill(),
            windows =>
            {
                windows.field = input;
                // The same limits that ShowWriting checks, so that the windows and the check agree
                // on the right lengths.
                windows.count = MaxLetters;
                windows.least = MinLetters;
            });
        // Whitespace is removed by writing the text back, so "AB 12" becomes "AB12". Any other
        // edit returns the panel to the writing look, which also clears a refusal. After
        // acceptance this must not happen, or the rewards in the foot would be replaced.
        input.onChanged.Bind(text =>
        {
            if (text.Any(char.IsWhiteSpace))
                input.text = string.Concat(text.Where(static letter => !char.IsWhiteSpace(letter)));
            else if (!_isAccepted)
                ShowWriting();
        });
        input.onEndEdit.Bind(_ =>
        {
            // Editing can also end without Enter, such as by a click elsewhere, and that must not
            // send the code.
            if (Input.WasPressed(Key.Enter) || Input.WasPressed(Key.PadEnter))
                OnOkBtn();
        });
    }

    private void OnSideBtn()
    {
        if (_windows.isBad)
            input.text = "";
        else
            input.text = Clipboard.text.Trim() is { Length: <= 40 } copied ? copied : "";
        input.BeginEdit();
    }

    /// <summary>
    /// Both the button and the end of editing lead here, and Enter belongs to both. Turning the
    /// button off before the request makes a second call return at the state check while the first
    /// is under way.
    /// </summary>
    private void OnOkBtn()
    {
        if (_isAccepted)
        {
            Close();
            return;
        }
        if (!okBtn.GetState() || input.text == "")
            return;
        okBtn.SetState(false);
        input.isInteractable = false;
        FennickServer.inst!.Exchange(input.text, HandleAnswer, () =>
        {
            if (!this.IsAlive())
                return;
            EnableInput();
            // Without an answer the field is emptied, whereas a refusal leaves the text there to
            // be corrected.
            input.text = "";
            Toast.Refuse(Localizer.text("CODE_NO_ANSWER"));
        });
    }

    private void HandleAnswer(FennickServer.ExchangeRet answer)
    {
        if (answer.ret != 0)
        {
            if (!this.IsAlive())
                return;
            EnableInput();
            ShowRefused(answer.msg);
            BeginEdit();
            return;
        }
        // The server has accepted the code by now, so granting must not depend on the panel still
        // being open. If it is gone, its Close can't open the chests any more, and OpenLate takes
        // them.
        var rewards = PublisherGoods.ToRewards(answer.productid);
        var chests = PlayerReward.GrantAll(rewards, Source);
        if (!this.IsAlive())
        {
            ChestOpeningPanelHandler.OpenLate(chests);
            return;
        }
        _chests = ChestHaul.Fill(chests); // they are opened when the panel closes
        // Needs _chests to be set, since their count decides the button's label.
        ShowAccepted(rewards);
    }

    /// <summary>Starts editing at once, except with a gamepad.</summary>
    private void BeginEdit()
    {
        if (Input.lastDevice != InputDevice.Gamepad)
            input.BeginEdit();
    }

    private void EnableInput()
    {
        okBtn.SetState(true);
        input.isInteractable = true;
    }

    /// <summary>Shows whether the code's length is right. Other codes can be sent, too.</summary>
    private void ShowWriting()
    {
        _windows.isBad = false;
        _about.text = Localizer.text("CODE_ABOUT");
        // Counts 4 to 10 characters as right: "ABC" gets the cross, "ABCD" the tick.
        bool isRight = input.text.Length is >= MinLetters and <= MaxLetters;
        Check(isRight);
        // Has to follow Check, which turns the icon on. An empty field shows neither tick nor
        // cross.
        checker.enabled = input.text != "";
        Label(_sideButton, "CODE_PASTE", Icons.Copy);
        Label(okBtn, "CODE_SEND");
        ClearFoot();
        foreach (var icon in (ReadOnlySpan<IconSet>)[Icons.Box, Icons.Gem, Icons.Coin])
            _foot.AddBox(Place.Left(0, 0, 0, FootHeight), Look.Well).Grow().sceneObject
                .AddIcon(icon.line, Place.Center(0, 0, 64, 64), Look.Face);
    }

    private void ShowRefused(string reason)
    {
        // Also turns the side button from pasting to clearing, until the next edit brings
        // ShowWriting back.
        _windows.isBad = true;
        Check(isRight: false);
        Label(_sideButton, "CODE_CLEAR");
        Label(okBtn, "TRY_AGAIN");
        ClearFoot();
        _foot.AddBox(Place.Left(0, 0, 0, FootHeight), Look.BrickWell).Grow().sceneObject.AddLine(Place.Fill(24, 0, 16, 0), 24, plate =>
        {
            plate.AddIcon(Icons.Info.line, 56, Look.Brick);
            plate.AddColumn(Place.Left(0, 0), 8, texts =>
            {
                texts.AddText(Localizer.text("CODE_REFUSED"), Lettering.Label);
                texts.AddParagraph(Localizer.textOrOwn(reason), Lettering.Small);
            }).Grow();
        });
        if (Motion.isReduced)
            return;
        // Finishes a shake that is still running, so that the new one starts from the resting
        // position and the windows don't drift.
        Tweens.Complete(_windows.transform);
        _windows.transform.PunchPosition(new Vector3(14, 0, 0), 0.4f).InRealTime();
    }

    /// <summary>
    /// Groups the rewards by GetName: three of one kind and one of another make two tiles, the
    /// first with "3 × " before its name.
    /// </summary>
    private void ShowAccepted(List<PlayerReward> rewards)
    {
        _isAccepted = _windows.isGood = true;
        Check(isRight: true);
        _about.text = Localizer.text("CODE_ACCEPTED");
        _sideButton.sceneObject.SetActive(false);
        // Only the button is turned on again, now for closing. The field stays locked as OnOkBtn
        // left it.
        okBtn.SetState(true);
        Label(okBtn, _chests.Count > 0 ? "CODE_OPEN" : "DONE");
        ClearFoot();
        // Rewards of the same kind share a tile.
        var tiles = rewards.GroupBy(static reward => reward.GetName()).Select(static kind =>
            RewardTile.Of(kind.First()) is var tile && kind.Count() is > 1 and var count
                ? tile with { name = $"{count} × {tile.name}" } : tile).ToList();
        for (int i = 0; i < tiles.Count; i++)
        {
            var tile = tiles[i].Add(_foot, Place.Left(0, 0, 0, FootHeight)).Grow();
            if (Motion.isReduced)
                continue;
            tile.transform.localScale = Vector3.Zero;
            // The tiles pop up in turn: the first after 0.5 s, the third (i = 2) after 0.5 + 2 ×
            // 0.12 = 0.74 s. With reduced motion they have their full size at once.
            tile.transform.TweenScale(1, 0.3f).SetDelay(0.5f + i * 0.12f).SetEase(Ease.OutBack).InRealTime();
        }
    }

    private void Check(bool isRight)
    {
        checker.enabled = true;
        checker.sprite = (isRight ? Icons.Check : Icons.Close).line;
        checker.color = isRight ? Look.Mint : Look.Brick;
    }

    /// <summary>
    /// Empties the foot but keeps it, since the next look fills it again.
    /// </summary>
    private void ClearFoot()
    {
        foreach (var part in _foot.transform)
            SceneObject.Destroy(part.sceneObject);
    }

    /// <summary>
    /// Sets the icon even if none is given, so that the one from the former look disappears, such
    /// as the copy icon when pasting turns into clearing.
    /// </summary>
    private static void Label(Button button, string textId, IconSet? icon = null)
    {
        var face = button.Get<ButtonFace>()!;
        (face.label.text, face.icon) = (Localizer.text(textId), icon);
    }
}
