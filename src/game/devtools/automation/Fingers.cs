namespace Grimsquad.Devtools;

/// <summary>A hand that presses what an eye can see: nothing that is covered, dark or beyond the window's edge.</summary>
internal sealed class Fingers
{
    private const PointerButton Left = PointerButton.Left;

    private readonly List<Button> _buttons = [];
    private readonly List<Text> _texts = [];
    private Key _key;
    private bool _isReaching, _isPressing;

    /// <summary>A press that was begun goes on; the next one has to wait.</summary>
    public bool Move()
    {
        if (_key != Key.None)
        {
            Input.Set(_key, false);
            _key = Key.None;
        }
        // In a fight the button is a trigger, and others hold it.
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

    /// <summary>Moves the pointer there. The press follows with the next frames.</summary>
    public void Press(Component shown)
    {
        Input.MovePointer(((RectTransform)shown.transform).screenRect.center);
        _isReaching = true;
    }

    /// <summary>Whether the pointer would meet it.</summary>
    public static bool Sees(Component? control)
    {
        if (!control.IsAlive() || !control.isActiveAndEnabled || control is Selectable { isUsable: false })
            return false;
        for (var at = Interface.Hit(((RectTransform)control.transform).screenRect.center)?.transform; at != null; at = at.parent)
        {
            if (at == control.transform)
                return true;
        }
        return false;
    }

    /// <summary>A button with a text on it.</summary>
    public Button? Find(string text)
    {
        _texts.Clear();
        Scenes.FindAll(_texts);
        return _texts.Where(shown => shown.text == text).Select(static shown => shown.sceneObject.GetInParents<Button>()).FirstOrDefault(Sees);
    }

    /// <summary>What is sold for so much.</summary>
    public Button? FindPriced(Sign currency, int amount)
    {
        _buttons.Clear();
        Scenes.FindAll(_buttons);
        string price = Utils.FormatCount(amount);
        return _buttons.Find(button => button.Get<ButtonFace>() is { } face && face.currency == currency && face.price == price && Sees(button));
    }

    /// <summary>The next step on what is shown; there is at most one.</summary>
    public Button? FindMain(Predicate<Button>? isWanted = null)
    {
        _buttons.Clear();
        Scenes.FindAll(_buttons);
        return _buttons.Find(button => button.Get<ButtonFace>() is { kind: ButtonKind.Main } && Sees(button) && isWanted?.Invoke(button) != false);
    }
}
