namespace Grimsquad.Devtools;

/// <summary>Presses controls that a player can see: nothing that is covered, switched off or outside the window.</summary>
internal sealed class ControlPresser
{
    private const PointerButton Left = PointerButton.Left;

    private readonly List<Button> _buttons = [];
    private readonly List<Text> _texts = [];
    private Key _key;
    private bool _isReaching, _isPressing;

    /// <summary>Continues a press that has begun. While this returns true, the next press has to wait.</summary>
    public bool Move()
    {
        if (_key != Key.None)
        {
            Input.Set(_key, false);
            _key = Key.None;
        }
        // During fights, the mouse button is a trigger and belongs to the fighter.
        if (!_isReaching && !_isPressing)
            return false;
        Input.Set(Left, _isReaching);
        (_isPressing, _isReaching) = (_isReaching, false);
        return true;
    }

    public void Press(Key key)
    {
        _key = key;
        Input.Set(key, true);
    }

    /// <summary>Moves the pointer to a control. The press follows in the next frames.</summary>
    public void Press(Component shown)
    {
        Input.MovePointer(((RectTransform)shown.transform).screenRect.center);
        _isReaching = true;
    }

    /// <summary>Whether a click on the middle of a control would reach it.</summary>
    public static bool Sees(Component? control)
    {
        if (!control.IsAlive() || !control.isActiveAndEnabled || control is Selectable { isUsable: false })
            return false;
        return Interface.Hit(((RectTransform)control.transform).screenRect.center)?.transform.IsWithin(control.transform) == true;
    }

    /// <summary>Finds a button by its text.</summary>
    public Button? Find(string text)
    {
        Scenes.FindAll(_texts);
        return _texts.Where(shown => shown.text == text).Select(static shown => shown.sceneObject.GetInParents<Button>())
            .FirstOrDefault(Sees);
    }

    /// <summary>Finds the button of an offer by its price.</summary>
    public Button? FindPriced(IconSet currency, int amount)
    {
        Scenes.FindAll(_buttons);
        string price = Utils.FormatCount(amount);
        return _buttons.Find(button => button.Get<ButtonFace>() is { } face
            && face.currency == currency && face.price == price && Sees(button));
    }

    /// <summary>Finds the screen's main button. There is at most one.</summary>
    public Button? FindMain() => Find(static face => face.kind == ButtonKind.Main);

    /// <summary>Finds a button that gives something for a film.</summary>
    public Button? FindFilm() => Find(static face => face.icon == Icons.Television);

    private Button? Find(Predicate<ButtonFace> isWanted)
    {
        Scenes.FindAll(_buttons);
        return _buttons.Find(button => button.Get<ButtonFace>() is { } face && isWanted(face) && Sees(button));
    }
}
