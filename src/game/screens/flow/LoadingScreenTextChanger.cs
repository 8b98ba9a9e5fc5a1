/*
 * Start settles the list of remarks once, preferring numbered table entries to the preset list,
 * and Talk then passes random ones to the typewriter.
 */
namespace Grimsquad.Screens;

/// <summary>Shows remarks while the game loads.</summary>
public sealed class LoadingScreenTextChanger : Component
{
    private const float Seconds = 5;

    public Typewriter Typewriter = null!;
    [SetOutside] public string IdPrefix = "ZOMBIE_COMMENTS_";
    [SetOutside] public int LastIdNumber = 29;

    /// <summary>Remarks or their text ids, used if the table has no numbered ones.</summary>
    public List<string> _texts = [];

    protected override void Start()
    {
        var texts = Localizer.Instance;
        // The range takes a count, hence the 1: a last number of 29 tries 0 to 29, and numbers
        // missing from the table are left out.
        var numbered = Enumerable.Range(0, LastIdNumber + 1).Select(number => IdPrefix + number).Where(texts.hasLocalizationFor).ToList();
        if (numbered.Count > 0)
            _texts = numbered;
        for (int i = 0; i < _texts.Count; i++)
        {
            // An entry that is no known id stays as it is and is shown literally.
            if (texts.hasLocalizationFor(_texts[i]))
                _texts[i] = texts.getLocalizedText(_texts[i]);
        }
        if (_texts.Count > 0)
            StartRoutine(Talk());
    }

    private IEnumerator<Wait?> Talk()
    {
        // A single remark is typed once, then the routine ends.
        do
        {
            Typewriter.setText(_texts[Chance.Sparkle.Range(0, _texts.Count)]);
            yield return Wait.Seconds(Seconds);
        }
        while (_texts.Count > 1);
    }
}
