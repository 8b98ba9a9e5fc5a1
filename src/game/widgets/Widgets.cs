using Grimsquad.Presentation;

namespace Grimsquad.Widgets;

/// <summary>
/// Adds the basic parts of screens with one call each. A text without a size is centred vertically on its capital letters.
/// </summary>
public static class Widgets
{
    /// <summary>The smallest share of its size to which a text shrinks to fit.</summary>
    private const float SmallestShare = 0.72f;

    /// <summary>
    /// Adds a text, aligned to the side that its place is anchored to. If the place has a width, the text shrinks to fit. In lines and
    /// columns it needs no place.
    /// </summary>
    public static Text AddText(this SceneObject parent, string text, Lettering lettering, Place place = default, Color? color = null) =>
        parent.AddRect<Text>("Text", place, t =>
        {
            t.text = text;
            t.size = lettering.size;
            t.weight = lettering.weight;
            t.color = color ?? Look.Bone;
            t.minSize = place == default || place.size.X > 0 || place.anchorMin.X < place.anchorMax.X ? SmallestShare * lettering.size : 0;
            t.align = place.pivot.X switch { < 0.5f => TextAlign.Left, > 0.5f => TextAlign.Right, _ => TextAlign.Center };
        });

    /// <summary>Adds a text that fills its place with lines from the top.</summary>
    public static Text AddParagraph(this SceneObject parent, string text, Lettering lettering, Place place = default, Color? color = null)
    {
        var added = parent.AddText(text, lettering, place, color ?? Look.Soft);
        added.wraps = true;
        added.level = TextLevel.Top;
        added.align = TextAlign.Left;
        return added;
    }

    /// <summary>Adds a plain box that ignores the pointer.</summary>
    public static Image AddBox(this SceneObject parent, Place place, Color color, float radius = 10) =>
        parent.AddRect<Image>("Box", place, image =>
        {
            image.color = color;
            image.radius = radius;
            image.takesPointer = false;
        });

    /// <summary>Adds a plate for numbers in front of the world. It ignores the pointer.</summary>
    public static SceneObject AddPlate(this SceneObject parent, string name, Place place, Action<SceneObject>? build = null) =>
        parent.AddRect(name, place, plate =>
        {
            plate.Add<Image>(image =>
            {
                image.color = Look.Plate;
                image.radius = 12;
                image.takesPointer = false;
            });
            build?.Invoke(plate);
        });

    public static Image AddIcon(this SceneObject parent, Sprite icon, Place place, Color? color = null) =>
        parent.AddRect<Image>("Icon", place,
            image =>
            {
                image.sprite = icon;
                image.color = color ?? Color.White;
                image.takesPointer = false;
            });

    /// <param name="isOfFight">Whether the player can change the key.</param>
    public static KeyCap AddKeyCap(this SceneObject parent, Key key, Place place, PadButton? padButton = null, Color? color = null,
        bool isOfFight = false) =>
        parent.AddRect<KeyCap>("Key", place with { size = new Vector2(0, KeyCap.Height) },
            cap =>
            {
                cap.key = key;
                cap.padButton = padButton;
                cap.isOfFight = isOfFight;
                cap.color = color ?? Look.Soft;
                cap.rectTransform.SetWidth(cap.preferredWidth);
            });

    public static DisableableButton AddButton(this SceneObject parent, string text, ButtonKind kind, Place place, Action? onClick = null,
        Action<ButtonFace>? configure = null) =>
        parent.AddButton<DisableableButton>(text, kind, place, onClick, configure);

    public static T AddButton<T>(this SceneObject parent, string text, ButtonKind kind, Place place, Action? onClick = null,
        Action<ButtonFace>? configure = null) where T : DisableableButton, new()
    {
        T button = null!;
        parent.AddRect(text.Length > 0 ? text : "Button", place, added =>
        {
            button = added.Add<T>(static made => made.alphaWhenDisabled = 1);
            added.Add<ButtonSound>();
            var label = added.AddText(text, Lettering.Label, Place.Left(0, 0));
            (label.align, label.level) = (TextAlign.Center, TextLevel.Middle);
            added.Add<ButtonFace>(face =>
            {
                face.button = button;
                face.label = label;
                face.kind = kind;
                configure?.Invoke(face);
            });
        });
        if (onClick != null)
            button.onClick.Bind(onClick);
        return button;
    }

    /// <summary>Makes a row or plate a button.</summary>
    public static Button MakeButton(this SceneObject plate, Action onClick, SceneObject? dips = null)
    {
        Button button = dips == null ? plate.Add<Button>() : plate.Add<DelayedButton>();
        plate.Add<ButtonSound>();
        if (dips != null)
            plate.Add<ButtonTween>(tween => tween.tweenTarget = dips);
        button.onClick.Bind(onClick);
        return button;
    }

    /// <summary>Adds a keyboard and a gamepad shortcut to a button, and shows it on the button's face.</summary>
    public static T WithKey<T>(this T button, Key key, PadButton? padButton = null) where T : Button
    {
        var shortcut = button.sceneObject.Add<Shortcut>(added => (added.key, added.padButton) = (key, padButton));
        if (button.Get<ButtonFace>() is { } face)
            face.shortcut = shortcut;
        return button;
    }

    /// <summary>
    /// Keeps players who press Enter by habit from starting a mission or buying something: the button is off for a second after each press.
    /// </summary>
    public static T OnPurpose<T>(this T button) where T : Button
    {
        button.Get<Shortcut>()!.mustBeMeant = true;
        return button;
    }

    /// <summary>Adds a small button that goes to the previous or next page.</summary>
    public static DisableableButton AddStepper(this SceneObject parent, Key key, PadButton padButton, int by, Place place, Action step) =>
        parent.AddButton("", ButtonKind.Ordinary, place with { size = new Vector2(92, 44) }, step,
            face =>
            {
                face.icon = by < 0 ? Icons.Left : Icons.Right;
                face.endsWithIcon = by > 0;
                face.size = 21;
            }).WithKey(key, padButton);

    public static Toggle AddToggle(this SceneObject parent, bool isOn, Place place, Action<bool>? onChanged = null)
    {
        var toggle = parent.AddRect<Toggle>("Toggle", place with { size = ToggleFace.Size }, added => added.Set(isOn, tells: false));
        toggle.sceneObject.Add<ToggleFace>(face => face.toggle = toggle);
        if (onChanged != null)
            toggle.onChanged.Bind(onChanged);
        return toggle;
    }

    public static Slider AddSlider(this SceneObject parent, float value, Place place, Action<float>? onChanged = null)
    {
        var slider = parent.AddRect<Slider>("Slider", place, added => added.value = value);
        slider.sceneObject.Add<SliderFace>(face => face.slider = slider);
        if (onChanged != null)
            slider.onChanged.Bind(onChanged);
        return slider;
    }

    public static InputField AddInput(this SceneObject parent, string placeholder, Place place, int characterLimit = 0)
    {
        var field = parent.AddRect<InputField>("Input", place, added => added.characterLimit = characterLimit);
        field.sceneObject.Add<InputFace>(face => face.field = field);
        field.line = field.sceneObject.AddRect<InputLine>("Line", Place.Fill(20, 0, 20, 0), line =>
        {
            line.field = field;
            line.placeholder = placeholder;
            line.color = Look.Bone;
            line.placeholderColor = Look.Faint;
            line.selectionColor = Look.Sky.WithAlpha(0.45f);
        });
        return field;
    }

    public static Tabs AddTabs(this SceneObject parent, Place place, params ReadOnlySpan<string> names)
    {
        var tabs = parent.AddRect<Tabs>("Tabs", place);
        foreach (var name in names)
            tabs.AddTab(name);
        return tabs;
    }

    public static WindowRow AddWindows(this SceneObject parent, int count, float value, Place place, Color? unlit = null, float gap = 5) =>
        parent.AddRect<WindowRow>("Windows", place,
            row =>
            {
                row.count = count;
                row.value = value;
                row.unlit = unlit ?? Look.Well;
                row.gap = gap;
            });

    public static Bar AddBar(this SceneObject parent, float value, Color color, Place place, Color? well = null) =>
        parent.AddRect<Bar>("Bar", place, bar =>
        {
            bar.value = value;
            bar.color = color;
            bar.well = well ?? Look.Well;
        });

    /// <summary>Adds a vertical scroll view that arranges its contents in a column.</summary>
    public static ScrollView AddScroll(this SceneObject parent, Place place, float spacing, Action<SceneObject> build) =>
        parent.AddScroll<ScrollView>(place, spacing, build);

    /// <inheritdoc cref="AddScroll(SceneObject, Place, float, Action{SceneObject})"/>
    public static T AddScroll<T>(this SceneObject parent, Place place, float spacing, Action<SceneObject> build) where T : ScrollView, new()
    {
        var view = parent.AddScrolled<T, ColumnLayout>(place, spacing, Place.AlongTop(0, 0, 0, 20), build);
        view.sceneObject.AddRect<ScrollBar>("Bar", Place.AlongRight(0, 10), bar => bar.view = view);
        return view;
    }

    /// <summary>Adds a horizontal scroll view that arranges its contents in a row, each as high as the view.</summary>
    public static ScrollView AddSideScroll(this SceneObject parent, Place place, float spacing, Action<SceneObject> build)
    {
        var view = parent.AddScrolled<ScrollView, RowLayout>(place, spacing, Place.AlongLeft(0, 0), build);
        (view.isHorizontal, view.isVertical) = (true, false);
        return view;
    }

    private static T AddScrolled<T, TLine>(this SceneObject parent, Place place, float spacing, Place contents,
        Action<SceneObject> build) where T : ScrollView, new() where TLine : LineLayout, new()
    {
        var view = parent.AddRect<T>("Scroll", place);
        view.sceneObject.Add<TouchArea>();
        view.sceneObject.AddRect("Viewport", Place.Fill(), window =>
        {
            window.Add<Mask>();
            view.content = (RectTransform)window.AddRect("Content", contents, content =>
            {
                content.Add<TLine>(line => (line.spacing, line.stretches) = (spacing, true));
                content.Add<FitToContent>(static fit =>
                {
                    fit.fitsWidth = typeof(TLine) == typeof(RowLayout);
                    fit.fitsHeight = typeof(TLine) == typeof(ColumnLayout);
                });
                build(content);
            }).transform;
        });
        return view;
    }

    /// <summary>Adds a portrait on a tile.</summary>
    public static Image AddPortrait(this SceneObject parent, Sprite? picture, Place place)
    {
        var tile = parent.AddBox(place, Look.Face, 8);
        return tile.sceneObject.AddRect<Image>("Picture", Place.Fill(2, 2, 2, 2),
            image =>
            {
                image.sprite = picture;
                image.color = picture == null ? Color.Clear : Color.White;
                image.radius = 7;
            });
    }

    /// <summary>Adds a badge with a number. It calls in red, unless it is calm.</summary>
    public static SceneObject AddBadge(this SceneObject parent, string text, Place place, bool isCalm = false)
    {
        float width = Math.Max(30, TextLayout.Measure(text, 19, FontWeight.Bold) + 16);
        return parent.AddRect("Badge", place with { size = new Vector2(width + 6, 36) }, badge =>
        {
            badge.Add<Image>(image =>
            {
                image.color = Look.Wall;
                image.radius = 18;
                image.takesPointer = false;
            });
            badge.AddBox(Place.Fill(3, 3, 3, 3), isCalm ? Look.Face : Look.Brick, 15);
            badge.AddText(text, new Lettering(19, FontWeight.Bold), Place.Center(0, 0), isCalm ? Look.Bone : Look.BrickInk);
            badge.Add<ScaleAnimOnEnable>();
        });
    }
}
