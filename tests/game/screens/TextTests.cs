/*
 * Checks how texts are listed, typed, queued, measured and translated. Most cases put one
 * component beside a Text on a new canvas through Show, step the game by frames or seconds, and
 * compare what the Text then holds. The others call Localizer and the formatting code directly.
 * The loaded language is shared through Localizer.Instance, so a case that loads another one ends
 * by loading "en" for the cases after it.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Screens;

public sealed class TextTests : GameFixture
{
    /// <summary>
    /// The component only exists inside the callback of Canvas.Create, so it is handed out through
    /// a captured variable. This relies on Create running the callback before it returns. The
    /// configure action receives the component together with the Text it may write to.
    /// </summary>
    private static T Show<T>(Action<T, Text> configure) where T : Component, new()
    {
        T shown = null!;
        Canvas.Create("Texts", canvas =>
        {
            var text = canvas.AddRect<Text>("Text", Place.Center(0, 0));
            shown = canvas.Add<T>(added => configure(added, text));
        });
        return shown;
    }

    /// <summary>
    /// Take(count) grows the list from none to three: nothing gives an empty string, two items get
    /// "and" without a comma, and with three the comma stands only between the first two.
    /// </summary>
    [Fact]
    public void ListsEndWithAnAnd() =>
        Assert.Equal(["", "coins", "coins and gems", "coins, gems and keys"],
            Enumerable.Range(0, 4).Select(static count => Localizer.List(new[] { "coins", "gems", "keys" }.Take(count))));

    [Fact]
    public void ATextIsTypedSentenceBySentence()
    {
        Text shown = null!;
        Button next = null!;
        var typing = Show<Typewriter>((writer, text) =>
        {
            (writer.targetText, shown, writer.charsPerSecond) = (text, text, 10);
            writer.confirmButton = next = text.sceneObject.transform.parent!.sceneObject.AddButton("Next",
                ButtonKind.Main, Place.Bottom(0, 0, 100, 50));
        });
        // At 10 characters per second, 0.2 seconds type about two characters. Only the first two
        // are compared, so one more from frame rounding does no harm.
        typing.setText("One. Two.");
        RunSeconds(0.2f);
        Assert.Equal("On", shown.text[..2]);
        PlayUntil(() => shown.text == "One.");
        RunSeconds(1); // it waits here
        // A second would be enough for the five characters of " Two.", so the unchanged text
        // proves that the writer waits for the button.
        Assert.Equal(("One.", false), (shown.text, typing.isReady()));
        next.Click();
        PlayUntil(typing.isReady);
        Assert.Equal(("One. Two.", false), (shown.text, next.sceneObject.activeSelf));

        // The Text is changed behind the writer's back. The writer must neither type over it in
        // the next frames nor go on reporting its own last string.
        shown.text = "Else";
        RunFrames(2);
        Assert.Equal("Else", typing.getText());
    }

    [Fact]
    public void WordsStayInTheirLineWhileATextIsTyped()
    {
        Text shown = null!;
        var typing = Show<Typewriter>((writer, text) => writer.targetText = shown = text);
        const string Words = "one two six ten one two six ten";
        // The width is 0.9 of what the words need in one line, so they must break once. A sixth of
        // that width is the most the widest line may shrink between two frames.
        float widest = TextLayout.Measure(Words, shown.size, shown.weight) * 0.9f, word = widest / 6, before = 0;
        shown.wraps = true;
        shown.rectTransform.SetWidth(widest);
        typing.setText(Words);
        // If only the typed part were wrapped, the first line would fill almost the whole width
        // and then collapse when the last word forces an even break. Comparing the widest line
        // frame by frame catches that jump.
        while (!typing.isReady())
        {
            RunFrames(1);
            float width = shown.MeasureLines().width;
            Assert.True(width > before - word, $"The lines shrink from {before} to {width} at \"{shown.text}\".");
            before = width;
        }
        // Unbroken, the words take 1 / 0.9, or about 1.11 times the width. Both halves are the
        // same four words, so even lines take about 0.56 each, while a first line filled with as
        // many words as fit would exceed 0.7.
        Assert.InRange(before, widest * 0.5f, widest * 0.7f);
    }

    [Fact]
    public void MessagesInAFightAppearAtOnce()
    {
        Text shown = null!;
        var banner = Show<IngameTextHandler>((added, text) => added.targetText = shown = text);
        banner.showText("Surrounded?");
        RunFrames(1);
        Assert.Equal("Surrounded?", shown.text);
    }

    /// <summary>Urgent messages come at once, news after the current message was read, and asides only to players who have time.</summary>
    [Fact]
    public void MessagesAreShownOneAfterTheOtherByTheirImportance()
    {
        var banner = Show<IngameTextHandler>((added, text) => added.targetText = text);
        bool isBusy = false;
        banner.isReaderBusy = () => isBusy;
        // The first news shows at once and the second waits. The waiting one cuts the first short:
        // it appears within 2 seconds although 5 were passed. An aside is refused, not queued,
        // while something is shown.
        banner.showNews("Rockets!", 5);
        banner.showNews("Power!", 5);
        Assert.True(banner.isSaying("Rockets!") && !banner.showAside("A box", 5));
        RunSeconds(2);
        Assert.True(banner.isSaying("Power!"));
        // This replaces the current message without waiting, and the replaced one does not come
        // back when the 2 seconds are over.
        banner.showText("Fire!", 2);
        Assert.True(banner.isSaying("Fire!"));
        RunSeconds(2.5f);
        Assert.True(banner.isSaying(""));

        // The banner is empty here, so only the busy reader can be the reason for the refusal. An
        // aside marked helpsNow gets through all the same.
        isBusy = true;
        Assert.False(banner.showAside("A box", 5));
        Assert.True(banner.showAside("Behind you", 3, helpsNow: true));
        isBusy = false;
        Assert.False(banner.showAside("A box", 5)); // the other one can't have been read
        RunSeconds(2);
        Assert.True(banner.showAside("A box", 5));

        // While held, news only gathers. After 9 seconds the plain one has lapsed, but the one
        // whose callback still returns true is kept and appears on release.
        banner.isHeld = true;
        banner.showNews("Rockets!", 5);
        banner.showNews("Fire!", 5, static () => true);
        RunSeconds(9);
        banner.isHeld = false;
        RunFrames(3);
        Assert.True(banner.isSaying("Fire!")); // the others are no longer news
    }

    /// <summary>
    /// Expected values are number and label in turn, with null for a hidden object. 3725.5 seconds
    /// are 1:02:05.5, and a mask without hours gives "02" and "05". With [m] a zero minute vanishes
    /// along with its label, while [M] keeps the "0". Negative times count as zero.
    /// </summary>
    [Theory]
    [InlineData("[mm]:[ss]", 3725.5f, "02", ":", "05", "")]
    [InlineData("[m]:[ss]", 65, "1", ":", "05", "")]
    [InlineData("[m]:[ss]", 5, null, null, "05", "")]
    [InlineData("[m]:[ss]", -3, null, null, "00", "")]
    [InlineData("[M]m [S]s", 0, "0", "m ", "0", "s")]
    public void ATimerShowsOnlyTheUnitsOfItsMask(string mask, float seconds, params string?[] expected)
    {
        var timer = Show<LightweightMaskTimer>((added, text) =>
        {
            added.timerMask = mask;
            foreach (var unit in added.timerTextElements)
                (unit.number, unit.label) =
                    (text.sceneObject.AddRect<Text>("Number", default), text.sceneObject.AddRect<Text>("Label", default));
        });
        timer.SetTime(seconds);
        // Elements 2 and 3 hold the minutes and seconds, the only units that these masks name.
        var shown = timer.timerTextElements[2..4].SelectMany(unit => new[] { unit.number!, unit.label! });
        Assert.Equal(expected, shown.Select(text => text.sceneObject.activeSelf ? text.text : null));
    }

    [Fact]
    public void TheLongestNameAndAdviceOfAGiantFitItsBarInAllLanguages()
    {
        const float Room = GiantBar.Width - 56; // the edges of the bar, and a space between the texts
        foreach (string language in LanguageName.supportedLocales.Values.Select(static name => name.ShortName).Distinct())
        {
            Localizer.Instance.loadStrings(language);
            // The widest name is paired with the widest advice, even if no single giant shows both
            // at once, so any other pair fits too.
            float name = GiantTrial.Kinds.Max(static kind => Measure(Foe.NameOf(kind, isGiant: true))),
                advice = new[] { "FURIOUS", "GUARDED", "UNGUARDED", "ELSEWHERE" }
                    .Max(static word => Measure(Localizer.text($"GIANT_{word}")));
            Assert.True(name + advice <= Room, $"{language}: {name} + {advice} units");
        }
        Localizer.Instance.loadStrings("en");

        // Measures with the bar's own lettering, so a change of its size or weight is tested as
        // well.
        static float Measure(string text) => TextLayout.Measure(text, GiantBar.Lettering.size, GiantBar.Lettering.weight);
    }

    /// <summary>
    /// The squad name carries the article and a small letter, while the house alone is written bare
    /// with a capital. The time is in hundredths: 12850 are 128.50 seconds, or 2 minutes and 8.50
    /// seconds.
    /// </summary>
    [Fact]
    public void FrenchSquadsHaveArticlesAndFrenchTimesACommaForFractions()
    {
        Localizer.Instance.loadStrings("fr");
        Assert.Contains("Ceux de la librairie, Butte-aux-Lanternes", Leagues.SquadNames());
        Assert.Equal("Librairie", Localizer.name("HOUSE_BOOKSHOP"));
        Assert.Equal("02:08,50", LiveEventModeController.WriteTime(12850, showFraction: true));
        Localizer.Instance.loadStrings("en");
    }

    /// <summary>Compared with the second fighter, who heals, all others have one more row.</summary>
    [Fact]
    public void NamesOfStatsFitBesideTheirNumbersInAllLanguages()
    {
        SkillDetailsHandler details = null!;
        Canvas.Create("Card", canvas => details = canvas.AddRect<SkillDetailsHandler>("Details",
            Place.Center(0, 0, SkillDetailsHandler.Width, SkillDetailsHandler.Height)));
        details.AddComparison();
        List<SkillUpgradeStatsHandler> rows = [];
        foreach (string language in LanguageName.supportedLocales.Values.Select(static name => name.ShortName).Distinct())
        {
            Localizer.Instance.loadStrings(language);
            foreach (var card in Skill.All.Values.Where(static card => card.Category == SkillCategory.CharacterSkill))
            {
                details.SetSkill(card, rival: VantorSkills.CharacterShotgun);
                RunFrames(1);
                details.sceneObject.GetAllInChildren(rows);
                // Rows that the current card leaves inactive are skipped. The first Text in a row
                // is taken as its name, and one unit of slack is allowed below.
                var names = rows.Where(static row => row.isActiveAndEnabled).Select(static row => row.sceneObject.GetInChildren<Text>()!);
                foreach (var name in names)
                    Assert.True(name.MeasureLines().width <= name.rectTransform.rect.width + 1, $"{language}: {name.text}");
            }
        }
        Localizer.Instance.loadStrings("en");
    }

    [Fact]
    public void ALanguageFillsItsGapsFromEnglishAndIsRemembered()
    {
        // Only the second column counts, so "Exit" is ignored. The empty PAUSED and the absent
        // SETTINGS come from English, and an unknown id gives an empty string. Blank lines and
        // lines without a semicolon must do no harm, and a written \n becomes a line break.
        Resources.Add("Localization/nl", static () => "id;text\r\nQUIT;Weg;Exit\r\nPAUSED;\r\nTWICE;{QUIT}, {QUIT}\\n\r\nno text\r\n");
        var texts = Localizer.Instance;
        texts.loadStrings("nl");
        Assert.Equal(["Weg", "Paused", "Settings", "", "Weg, Weg\n"],
            new[] { "QUIT", "PAUSED", "SETTINGS", "NOWHERE", "TWICE" }.Select(id => Localizer.LocalizeBracketsText(Localizer.text(id))));
        Assert.Equal("nl", game.GetPlayerLanguage());

        // When the requested language has no texts, Launch.language is tried next, and English is
        // the last resort. A region may be dropped on the way, as "de-AT" leads to the German
        // texts.
        Launch.language = "da";
        texts.loadStrings("sv");
        Assert.Equal("Quit", Localizer.text("QUIT"));

        Launch.language = "de-AT";
        texts.loadStrings("sv"); // there is none
        Assert.Equal("Beenden", Localizer.text("QUIT"));
        Launch.language = "zh-HK";
        texts.loadStrings("");
        // Traditional Chinese is only chosen if the fonts can write it, so the expected text
        // depends on the machine.
        Assert.Equal(Fonts.CanWrite("繁體中文") ? "設定" : "Settings", Localizer.text("SETTINGS"));
        Launch.language = "en";
        texts.loadStrings("en");
    }

    /// <summary>
    /// French groups digits with no-break spaces, so an ordinary space would fail here. Day 31
    /// cannot pass for a month, which exposes a wrong order.
    /// </summary>
    [Theory]
    [InlineData("en", "1,234,567", "0.50", "31/01/2027")]
    [InlineData("de", "1.234.567", "0,50", "31.01.2027")]
    [InlineData("fr", "1\u00A0234\u00A0567", "0,50", "31/01/2027")]
    [InlineData("ko", "1,234,567", "0.50", "2027.01.31")]
    public void NumbersAndDatesAreWrittenInTheNotationOfTheLanguage(string language, string count, string price, string date)
    {
        Localizer.Instance.loadStrings(language);
        Assert.Equal((count, price, date),
            (Utils.FormatCount(1234567), Grimsquad.Shop.ShopManager.FormatPrice(0.5f), Localizer.date(new DateTime(2027, 1, 31))));
        Localizer.Instance.loadStrings("en");
    }

    [Theory]
    [InlineData("en", "1 coin", "2 coins", "21 coins")]
    [InlineData("ru", "1 one", "2 few", "21 one")]
    [InlineData("pl", "1 one", "2 few", "21 many")]
    [InlineData("ja", "1 all", "2 all", "21 all")]
    public void CountedTextsUseThePluralFormsOfTheirLanguage(string language, params string[] expected)
    {
        // English looks its forms up by id through Localizer.count, while the others pass them
        // directly to Localizer.Write, split by "|". The number 21 tells the rules apart: Russian
        // treats it like 1, Polish like many, and Japanese has one form for all.
        string forms = language == "en" ? "REWARD_COINS" : language == "ja" ? "{0} all" : "{0} one|{0} few|{0} many";
        Localizer.Instance.loadStrings(language);
        Assert.Equal(expected,
            new[] { 1, 2, 21 }.Select(number => language == "en" ? Localizer.count(forms, number) : Localizer.Write(forms, number)));
        Localizer.Instance.loadStrings("en");
    }
}
