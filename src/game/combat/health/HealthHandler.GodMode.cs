namespace Grimsquad.Combat;

/// <summary>Invulnerability. Several callers may grant it; it ends when the last grant is taken back or has expired.</summary>
public partial class HealthHandler
{
    private const float Unlimited = -1;

    private readonly record struct GodModeTimedElement(string ElementId, float EndTime);

    private readonly List<GodModeTimedElement> _godModeTimedElements = [];
    private bool _godMode;

    /// <param name="id">Names the caller that grants it.</param>
    /// <param name="timeAmount">In seconds; 0 or less lasts until it is taken back.</param>
    public void SetGodMode(bool enable, string id, float timeAmount = Unlimited)
    {
        int index = _godModeTimedElements.FindIndex(grant => grant.ElementId == id);
        if (index >= 0)
            _godModeTimedElements.RemoveAt(index);
        if (enable)
            _godModeTimedElements.Add(new(id, timeAmount > 0 ? Time.now + timeAmount : Unlimited));
        CheckGodMode();
    }

    public bool isGodModeActive() => _godModeTimedElements.Count > 0;

    /// <summary>Whether it was invulnerable at the last check. There is one each frame.</summary>
    public bool getGodMode() => _godMode;

    private void CheckGodMode()
    {
        for (int i = _godModeTimedElements.Count - 1; i >= 0; i--)
        {
            float end = _godModeTimedElements[i].EndTime;
            if (end > 0 && Time.now >= end)
                _godModeTimedElements.RemoveAt(i);
        }
        _godMode = _godModeTimedElements.Count > 0;
    }
}
