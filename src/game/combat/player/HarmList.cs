using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// Tells who or what has just cost the player much health, and how much. What enemies of the same kind do within some seconds adds up, so
/// that many small blows are told like a heavy one.
/// </summary>
public sealed class HarmList : Component
{
    /// <summary>The share of the full health from whose loss on the player is told.</summary>
    private const float Heavy = 0.05f;

    /// <summary>Seconds from the first hit of a line to the last that adds to it.</summary>
    private const float Together = 3;

    /// <summary>Seconds from the last hit of a line until it is gone, and those in which it fades.</summary>
    private const float Seconds = 2.5f, FadeSeconds = 0.4f;

    /// <summary>Seconds between two changes of a number: fire and poison hurt in every frame.</summary>
    private const float Pause = 0.1f;

    /// <summary>The height of a line with the gap above it, and the space beside its text, in canvas units.</summary>
    public const float LineHeight = 38, Margin = 14;

    /// <summary>The plates of the lines and their texts, from the lowest to the highest.</summary>
    public (Group plate, Text text)[] lines = [];

    private RecentLosses<Harm> _harms = null!;
    private HealthHandler? _health;

    /// <summary>
    /// Called when the player dies, with his killer: the one whose line tells of the most health, because the last blow is often the
    /// smallest. If there is no line, it is the last attacker.
    /// </summary>
    public event Action<Foe>? wasKilledBy;

    private sealed class Harm : Loss
    {
        /// <summary>Who did it, with the means of the heaviest hit.</summary>
        public Foe by;
        public float heaviest, writtenAt;
        public int written;

        /// <summary>
        /// Whether a hit adds to it: if players know both by the same name, and it is soon enough. An enemy's name is the same for all that
        /// he does.
        /// </summary>
        public bool IsBy(Foe foe) => by == (foe.isKnown ? foe with { means = by.means } : foe) && Time.now < begunAt + Together;
    }

    protected override void Start()
    {
        _harms = new(lines.Length, Seconds);
        _health = Fight.leader?.Get<HealthHandler>();
        _health?.wasHit += Note;
    }

    protected override void Update()
    {
        int shown = 0;
        for (int i = 0; i < lines.Length; i++)
        {
            var (plate, text) = lines[i];
            var harm = FindShown(i);
            plate.sceneObject.SetActive(harm != null);
            if (harm == null)
                continue;
            var place = (RectTransform)plate.transform;
            int lost = (int)MathF.Round(SkillUpgradeType.Points * harm.lost);
            if (lost != harm.written && Time.now >= harm.writtenAt + Pause)
            {
                text.text = $"−{NumberToStringPool.Counts[lost]}  {harm.by.name}";
                place.SetWidth(text.preferredWidth + 2 * Margin);
                (harm.written, harm.writtenAt) = (lost, Time.now);
            }
            plate.alpha = MathF.Min(1, _harms.SecondsLeft(harm) / FadeSeconds);
            place.anchoredPosition = new Vector2(0, LineHeight * shown++);
        }
    }

    private Harm? FindShown(int line) => _harms[line] is { } harm && harm.lost >= Heavy * _health!.getMaxHealth() ? harm : null;

    private void Note(in HitReport report)
    {
        Add(report);
        if (!report.isFatal)
            return;
        var (killer, most) = (Foe.Of(report.hit), 0f);
        for (int i = 0; i < lines.Length; i++)
        {
            if (FindShown(i) is { } harm && harm.lost > most)
                (killer, most) = (harm.by, harm.lost);
        }
        wasKilledBy?.Invoke(killer);
    }

    private void Add(in HitReport report)
    {
        // Gas without a source is everywhere, so that there is nothing to tell.
        if (report.lost <= 0 || report.hit is { means: Means.Poison, from: null })
            return;
        var foe = Foe.Of(report.hit);
        if (_harms.Add(report.lost, foe, static (harm, foe) => harm.IsBy(foe)) is { } harm && report.lost > harm.heaviest)
            (harm.by, harm.heaviest) = (foe, report.lost);
    }
}
