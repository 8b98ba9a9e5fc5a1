/*
 * Shows two ways of browsing on one sheet. Above, a horizontal view snaps from page to page, each
 * page holds a vertical list, and dots and scroll position keep each other up to date. Below, a
 * HorizontalBrowser moves through a row of Person entries and reports the active one, whose
 * picture is copied to a large portrait beside the row. Callbacks join the parts, so these are
 * created first and connected afterwards.
 */
using Grimsquad.Content;

namespace Grimsquad.Trials;

/// <summary>Ways to browse: pages that snap, with vertical lists on them, and a row with one selected entry.</summary>
internal static class BrowsingSheet
{
    private const float Width = 1100, Height = 400;
    private const int Pages = 4;

    public static void Build(SceneObject canvas)
    {
        canvas.AddBox(Place.Fill(), Look.Night, 0);
        var sheet = canvas.AddRect("Sheet", Place.Center(0, 0, 1920, 1080));
        sheet.AddText("Pages", Lettering.Title, Place.TopLeft(64, 60));
        AddPages(sheet);
        sheet.AddText("One of many", Lettering.Title, Place.TopLeft(64, 600));
        AddBrowser(sheet);
        Gallery.AddBackButton(canvas, Place.TopRight(32, 36, 280, 72));
    }

    private static void AddPages(SceneObject sheet)
    {
        var view = sheet.AddRect<ScrollView>("Pages", Place.TopLeft(64, 110, Width, Height),
            static pages =>
            {
                pages.isHorizontal = true;
                pages.isVertical = false;
                pages.hasMomentum = false;
            });
        view.sceneObject.Add<TouchArea>();
        view.sceneObject.Add<Mask>();
        // Four pages of 1100 make a strip of 4400, of which the view is wide enough for one.
        view.content = (RectTransform)view.sceneObject.AddRect("Content", Place.AlongLeft(0, Pages * Width)).transform;
        var snap = view.sceneObject.Add<ScrollRectAutoSnap>(added =>
        {
            added.scrollRect = view;
            added.scrollContent = view.content;
            added.scrollViewport = view.rectTransform;
        });
        var dots = DotsNavigationHandler.Add(sheet, Place.TopLeft(64, 520), Pages);
        dots.linkScrollIndexToPanelState = false;
        for (int i = 0; i < Pages; i++)
        {
            var page = view.content.sceneObject.AddRect("Page", Place.AlongLeft(i * Width, Width));
            dots.AddItem(page);
            AddList(page, view, i + 1);
        }
        // Linked both ways: a dot scrolls to its page, and the end of a scroll updates the dots,
        // however the page was reached.
        dots.onScrollAction = snap.ScrollToSegment;
        snap.scrollEndDelegate = (_, page) => dots.ShowIndex(page);
    }

    /// <summary>
    /// The list lies on top of the sideways view, so it is given that view as its reference for
    /// horizontal scrolling. Its eight rows of 72 take at least 576, more than the height of 400,
    /// so there is something to scroll.
    /// </summary>
    private static void AddList(SceneObject page, ScrollView pages, int number)
    {
        var list = page.AddScroll<ScrollRectExtended>(Place.Fill(0, 0, 24, 0), 12, rows =>
        {
            for (int row = 1; row <= 8; row++)
                rows.AddRect("Row", Place.AlongTop(0, 72), added => added.Add<RowFace>())
                    .AddText($"Page {number}, row {row}", Lettering.StrongBody, Place.Left(24, 0));
        });
        (list.PreventHorizontalScrolling, list.HorizontalScrollingSrollRectReference) = (true, pages);
    }

    private static void AddBrowser(SceneObject sheet)
    {
        var area = sheet.AddRect("Browser", Place.TopLeft(64, 650, Width, 300), static browsed =>
        {
            browsed.Add<TouchArea>();
            browsed.Add<Mask>();
        });
        var content = (RectTransform)area.AddRect("Content", Place.Center(0, 0, 10, 260)).transform;
        List<IBrowsableElement> people = [];
        // Count is read before the entry is added, which puts the entries at 0, 280, 560 and 840,
        // with gaps of 60 between widths of 220.
        foreach (var who in (CharacterIds[])[CharacterIds.CHARACTER_ASSAULT_RIFLE, CharacterIds.CHARACTER_FLAMETHROWER,
            CharacterIds.CHARACTER_MACHINE_GUN, CharacterIds.CHARACTER_SHOTGUN_SHERIFF])
            people.Add(Person.Add(content.sceneObject, people.Count * 280, who));
        // Done before the browser gets the list, so it finds the third entry barred from the
        // start.
        people[2].SetBrowsable(false);
        var chosen = sheet.AddPortrait(null, Place.TopLeft(Width + 120, 650, 300, 300));
        chosen.color = Color.White;
        var browser = area.Add<HorizontalBrowser>(added => added.ContentPanel = content);
        // The index is a position in people, so that list must keep its order and hold only Person
        // entries. The handler is set before SetBrowsableElements, so an activation during that
        // call would reach it too.
        browser.OnActivateElement = (index, _) =>
            chosen.sceneObject.Add<CopyImageFrom>(
                copy => (copy.OriginalImage, copy.CopiedImage) = (((Person)people[index]).picture, chosen));
        browser.SetBrowsableElements(people);
        // Drags on the portrait are passed to the browser's area, so the row can be moved from
        // here as well.
        chosen.takesPointer = true;
        chosen.sceneObject.Add<DragSender>(sender => sender.targetGameObject = area);
    }

    private sealed class Person : Component, IBrowsableElement
    {
        public Image picture = null!;

        private Text _name = null!;
        private SelectionCircle _frame = null!;

        public string CustomTag => _name.text;
        public bool IsBrowsable { get; private set; } = true;

        public static Person Add(SceneObject row, float x, CharacterIds who) =>
            row.AddRect<Person>(who.ToString(), Place.Center(x, 0, 220, 240), person =>
        {
            person.sceneObject.Add<TouchArea>();
            person.picture = person.sceneObject.AddPortrait(Pictures.Photograph(who, 200, 200, CameraShot.Portrait),
                Place.Top(0, 0, 200, 200));
            person._name = person.sceneObject.AddText("", Lettering.StrongBody, Place.Bottom(0, 16));
            // The circle reaches 7 beyond the picture on each side: 200 plus twice 7 is 214.
            person._frame = person.sceneObject.AddSelectionCircle(Place.Top(0, -7, 214, 214));
            person.SetLabel(Combat.CharacterConfig.getSpecs(who)!.CharacterSkill.GetName());
        });

        public void SetActive(bool isActive) => _frame.Show(isActive);

        /// <summary>
        /// Sets flag and look together, so an entry that can't be chosen is also grey.
        /// </summary>
        public void SetBrowsable(bool isBrowsable) => (IsBrowsable, picture.isGrey) = (isBrowsable, !isBrowsable);

        public void SetLabel(string label) => _name.text = label;
    }
}
