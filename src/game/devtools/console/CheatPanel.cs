/*
 * Shows toggles and sliders that mirror the current cheat values and change them by running
 * console commands. Two tables describe the controls; Awake turns each line of them into a row,
 * and each row adds a function to a shared list. Update calls these functions at short intervals,
 * so changes made elsewhere, such as on the command line, appear here too. Traffic goes both ways,
 * so the rows must tell a user's change from their own refresh, or showing a value would run its
 * command again.
 */
using System.Globalization;
using Grimsquad.Combat;

namespace Grimsquad.Devtools;

/// <summary>
/// Switches and sliders for the most useful cheats. They run the same commands as the command line, and highlight
/// values that differ from normal.
/// </summary>
internal sealed class CheatPanel : Component
{
    private sealed record Switch(string name, string command, Func<bool> read);

    /// <param name="read">Returns null while there is nothing to change.</param>
    private sealed record Value(string name, string command, float from, float to, float step, float usual, string unit, Func<float?> read);

    private static readonly Switch[] Switches =
    [
        new("God mode", "godModeCmd", static () => Cheats.godMode),
        new("Gear ready at once", "cooldownCmd", static () => Cheats.cooldownCheat),
        new("Squad can't be hurt", "roboGodModeCmd", static () => Cheats.godModeRobo),
        new("No reloading", "reloadCmd", static () => Cheats.reloadCheat),
        new("Show damage", "showPlayerDamageCmd", static () => Cheats.showPlayerDamage),
        new("Cutscenes", "cutscenesCmd", static () => GameData.Find()?.shouldShowCutscene() == true),
    ];

    /// <summary>
    /// What read returns must be on the same scale as the command's argument, since one slider
    /// serves both. For the camera distance, an offset of 13.8 divided by 12 gives the usual 1.15.
    /// </summary>
    private static readonly Value[] Values =
    [
        new("Game speed", "setTimeScale", 0, 3, 0.05f, 1, "", static () => Time.scale),
        new("Camera distance", "camDistCmd", 0.5f, 4, 0.05f, 1.15f, "",
            static () => Rig()?.Get<CameraFollow>() is { } follow ? follow.offset.Y / 12 : null),
        new("Field of view", "camFovCmd", 10, 100, 1, 35, "°", static () => Rig()?.fieldOfView),
        new("Weapon damage", "setDamageCmd", -1, 500, 1, -1, "",
            static () => Fight.leader == null ? null : Cheats.playerWeaponDamage),
    ];

    /// <summary>Seconds between two updates of the displayed values.</summary>
    private const float Pause = 0.1f;

    /// <summary>
    /// Must be set before a control is used, as toggles, sliders and Reset all run their commands
    /// through it.
    /// </summary>
    public KxConsole console = null!;

    private readonly List<Action> _follow = [];
    private float _next;

    protected override void Awake()
    {
        sceneObject.AddBox(Place.Fill(), Look.Wall, 12).takesPointer = true;
        sceneObject.AddText("Cheats", Lettering.StrongBody, Place.TopLeft(20, 28));
        sceneObject.AddButton("All as usual", ButtonKind.Quiet, Place.TopRight(6, 4, 170, 46), Reset, static face => face.size = 20);
        // Two columns, filled row by row: the switch with index 3 lands at 12 + 291 = 303 across
        // and 54 + 50 = 104 down. Six switches end at 200, just above the first slider at 206, so
        // a seventh would need the sliders moved.
        for (int i = 0; i < Switches.Length; i++)
            AddSwitch(Switches[i], Place.TopLeft(12 + i % 2 * 291, 54 + i / 2 * 50, 285, 46));
        for (int i = 0; i < Values.Length; i++)
            AddValue(Values[i], 206 + i * 38);
    }

    protected override void Update()
    {
        // Measured in real time, so the display keeps up even when the game speed is 0.
        if (Time.realNow < _next)
            return;
        _next = Time.realNow + Pause;
        foreach (var follow in _follow)
            follow();
    }

    /// <summary>
    /// Null in scenes without this object or its CameraRig; the camera sliders are then disabled.
    /// </summary>
    private static CameraRig? Rig() => Scenes.Find("CameraFollowPlayer")?.Get<CameraRig>();

    private void AddSwitch(Switch cheat, Place place)
    {
        var row = sceneObject.AddBox(place, Look.Tile, 8).sceneObject;
        var label = row.AddText(cheat.name, Lettering.StrongSmall, Place.Left(14, 0));
        var toggle = row.AddToggle(cheat.read(), Place.Right(12, 0), isOn => console.Run($"{cheat.command} {(isOn ? 1 : 0)}"));
        toggle.transform.localScale = new Vector3(0.72f);
        _follow.Add(() =>
        {
            bool isOn = cheat.read();
            // Set silently, so that showing the state doesn't run the command.
            toggle.Set(isOn, tells: false);
            label.color = isOn ? Look.Bone : Look.Soft;
        });
    }

    private void AddValue(Value cheat, float y)
    {
        var label = sceneObject.AddText(cheat.name, Lettering.StrongSmall, Place.TopLeft(26, y + 19));
        var shown = sceneObject.AddText("", Lettering.StrongSmall, Place.TopRight(26, y + 19));
        shown.hasEvenDigits = true;
        var slider = sceneObject.AddRect<Slider>("Slider", Place.TopLeft(214, y, 284, 38),
            added => (added.min, added.max, added.step, added.value) = (cheat.from, cheat.to, cheat.step, cheat.usual));
        slider.sceneObject.Add<SliderFace>(face => face.slider = slider);
        // NaN equals nothing, not even itself, so the first value read is always displayed.
        float last = float.NaN;
        bool isFollowing = false;
        slider.onChanged.Bind(value =>
        {
            // The change came from the refresh below and not from the user.
            if (isFollowing)
                return;
            console.log.Retract(cheat.command); // one drag makes one line
            console.Run($"{cheat.command} {value.ToString("0.##", CultureInfo.InvariantCulture)}");
        });
        _follow.Add(() =>
        {
            float? value = cheat.read();
            // With nothing to change, the slider is locked and the text emptied. Setting last back
            // to NaN makes the value appear again later, even if it is the same as before.
            slider.isInteractable = value != null;
            if (value is not { } now)
            {
                (last, label.color, shown.text) = (float.NaN, Look.Faint, "");
                return;
            }
            if (now == last)
                return;
            (last, isFollowing) = (now, true);
            // The flag is up only during this assignment, which may call onChanged.
            slider.value = now;
            isFollowing = false;
            label.color = shown.color = MathF.Abs(now - cheat.usual) < 0.01f ? Look.Soft : Look.Bone;
            // The text comes from the value read, not from the slider, so a game speed of 20 reads
            // "20.00" although the slider ends at 3. Steps below 1 get two decimals; a negative
            // value, as in the usual weapon damage of -1, reads "Own".
            shown.text = now < 0 ? "Own" : now.ToString(cheat.step < 1 ? "0.00" : "0", CultureInfo.InvariantCulture) + cheat.unit;
        });
    }

    /// <summary>Runs the commands that set changed cheats back to normal.</summary>
    private void Reset()
    {
        foreach (var cheat in Switches)
        {
            if (cheat.read())
                console.Run($"{cheat.command} 0");
        }
        foreach (var cheat in Values)
        {
            // Values that can't be read now or are within 0.01 of normal are skipped, so the log
            // gets lines only for what is really reset.
            if (cheat.read() is { } now && MathF.Abs(now - cheat.usual) >= 0.01f)
                console.Run($"{cheat.command} {cheat.usual.ToString(CultureInfo.InvariantCulture)}");
        }
    }
}
