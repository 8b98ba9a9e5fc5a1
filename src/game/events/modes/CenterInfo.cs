using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>
/// Shows for a moment what begins or is done. It stays above the middle of the picture, where the player aims, and beside the leader if he
/// is that far up. If enemies are near, it leaves as soon as it can be read.
/// </summary>
public sealed class CenterInfo : Component
{
    /// <summary>Seconds of play that a text is shown.</summary>
    public const float Seconds = 2.8f;

    /// <summary>How fast players read it while enemies are near: a first look, and then this many letters in a second.</summary>
    private const float LookSeconds = 0.7f, LettersPerSecond = 25;

    private const float FadeIn = 0.3f, FadeOut = 0.15f, Pop = 0.65f, High = 116, Low = 76, Margin = 96;

    /// <summary>The size of an enemy's picture, and the space before it, and between it and the name beside it.</summary>
    private const float Face = 60, BeforeFace = 28, BeforeName = 10;

    /// <summary>Seconds that it takes to look at an enemy and read its name.</summary>
    private const float FaceSeconds = 0.4f;

    /// <summary>The height in metres of the leader with his signs, and the space on the screen between him and the plate.</summary>
    private const float Leader = 2.6f, Beside = 50;

    /// <summary>Seconds in which the plate makes way for him.</summary>
    private const float AsideSeconds = 0.3f;

    /// <summary>Below the counters.</summary>
    private const float Top = 70;

    private static readonly Lettering Title = Lettering.Screen.At(46);

    /// <summary>The space between the plate and the list of tasks.</summary>
    private const float BesideTasks = 12;

    /// <summary>The list of tasks at the upper left. While it is unfolded, the plate stands beside it.</summary>
    public RectTransform? tasks;

    private Group _group = null!;
    private GlassyPlate _plate = null!;
    private Text _title = null!, _rule = null!;
    private SceneObject? _faces;
    private float _since = Seconds, _readAfter;

    public static CenterInfo Create(SceneObject canvas)
    {
        CenterInfo banner = null!;
        canvas.AddPlate("Banner", Place.Top(0, Top, 0, High), plate =>
        {
            banner = plate.Add<CenterInfo>();
            banner._plate = plate.Add<GlassyPlate>();
            banner._group = plate.Add<Group>(static group => (group.alpha, group.blocksPointer) = (0, false));
            banner._title = plate.AddText("", Title, Place.Top(0, 42));
            banner._rule = plate.AddText("", Lettering.Body, Place.Top(0, 88), Look.Soft);
        });
        return banner;
    }

    /// <param name="text">The first line is the title. The rest is smaller.</param>
    /// <param name="enemies">Those whose pictures and names stand beside the text. One row covers little of the fight.</param>
    public void ShowText(string text, params IReadOnlyList<Enemy> enemies)
    {
        string[] lines = text.Split('\n', 2);
        (_title.text, _rule.text, _since) = (lines[0], lines.Length > 1 ? lines[1] : "", 0);
        _readAfter = LookSeconds + text.Length / LettersPerSecond + enemies.Count * FaceSeconds;
        float faces = ShowFaces(enemies);
        foreach (var line in (Text[])[_title, _rule])
            line.rectTransform.anchoredPosition = line.rectTransform.anchoredPosition with { X = -faces / 2 };
        var plate = (RectTransform)transform;
        plate.SetWidth(Margin + faces + Math.Max(
            TextLayout.Measure(_title.text, Title.size, Title.weight),
            TextLayout.Measure(_rule.text, Lettering.Body.size, Lettering.Body.weight)));
        plate.SetHeight(lines.Length > 1 ? High : Low);
        plate.anchoredPosition = plate.anchoredPosition with { X = 0 };
        plate.anchoredPosition = plate.anchoredPosition with { X = FindPlace(plate) };
    }

    /// <summary>Shows who comes, and returns the width of their row. Giants stand on their violet.</summary>
    private float ShowFaces(IReadOnlyList<Enemy> enemies)
    {
        SceneObject.Destroy(_faces);
        _faces = sceneObject.AddRect("Faces", Place.AlongRight(Margin / 2, 0));
        float x = 0;
        foreach (var enemy in enemies)
        {
            bool isGiant = enemy.EnemyMode == EnemyMode.EliteChase;
            string name = Foe.NameOf(enemy.EnemyId, isGiant);
            var place = Place.Left(x += BeforeFace, 0, Face, Face);
            _faces.AddBox(place, isGiant ? Palette.Giant.WithAlpha(0.6f) : Look.Wall, 8);
            _faces.AddRect<Image>("Face", place,
                face => (face.sprite, face.takesPointer) = (Pictures.Of(enemy.EnemyId, isGiant), false));
            _faces.AddText(name, Lettering.StrongBody, Place.Left(x += Face + BeforeName, 0));
            x += TextLayout.Measure(name, Lettering.StrongBody.size, Lettering.StrongBody.weight);
        }
        ((RectTransform)_faces.transform).SetWidth(x);
        return x;
    }

    /// <summary>Returns how far from the middle it has to stand so that it covers neither the list of tasks nor the leader.</summary>
    private float FindPlace(RectTransform plate)
    {
        float scale = plate.sceneObject.GetInParents<Canvas>()?.scale ?? 1;
        float most = MathF.Max(0, (Screen.width / scale - plate.rect.width) / 2), least = -most; // it stays in the picture
        if (tasks.IsAlive() && tasks.screenRect.bottom < Screen.height - Top * scale)
            least = Math.Clamp(tasks.screenRect.right / scale + BesideTasks - most, -most, most);
        float usual = MathF.Max(0, least);
        if (Fight.leader is not { } leader || Camera.main is not { } eye)
            return usual;
        var head = eye.WorldToScreen(leader.transform.position + new Vector3(0, Leader, 0)) / scale;
        float fromMiddle = head.X - Screen.width / scale / 2, needed = plate.rect.width / 2 + Beside;
        if (Screen.height / scale - head.Y > Top + plate.rect.height || MathF.Abs(fromMiddle - usual) >= needed)
            return usual;
        return Math.Clamp(fromMiddle + (plate.anchoredPosition.X < fromMiddle ? -needed : needed), least, most); // on the side where it is
    }

    protected override void Update()
    {
        if (_since >= Seconds && _group.alpha == 0)
            return;
        var plate = (RectTransform)transform;
        float x = Motion.Follow(plate.anchoredPosition.X, FindPlace(plate), AsideSeconds);
        plate.anchoredPosition = plate.anchoredPosition with { X = x };
        // It waits while a giant's call needs the place.
        bool hasRoom = SignOrder.HasRoom(this, SignRank.Help, plate.screenRect);
        if (hasRoom)
            _since += Time.delta;
        if (_since > _readAfter && (_plate.isThin || Fight.throng.Count(Zone.Street) > 0))
            _since = MathF.Max(_since, Seconds - FadeOut);
        _group.alpha = Math.Clamp(Math.Min(_since / FadeIn, (Seconds - _since) / FadeOut), 0, SignOrder.Fade(_group.alpha, hasRoom));
        SignOrder.banner = _group.alpha > 0 ? plate.screenRect : default;
        _title.transform.localScale = _rule.transform.localScale =
            new Vector3(Motion.isReduced ? 1 : Ease.OutElastic.At(Math.Min(1, _since / Pop)));
    }
}
