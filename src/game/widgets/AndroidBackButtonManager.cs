namespace Grimsquad.Widgets;

/// <summary>
/// Keeps the actions of the back key on a stack; the last one counts. The stack is cleared when a scene ends.
/// </summary>
public sealed class AndroidBackButtonManager : Component
{
    private static AndroidBackButtonManager? instance;

    private List<Action> AndroidBackButtonQue = [];

    public static AndroidBackButtonManager? Instance => instance.IsAlive() ? instance : null;

    /// <summary>Adds an action on top; null removes the top one.</summary>
    public void SetAndroidBackButton(Action? action)
    {
        if (action != null)
            AndroidBackButtonQue.Add(action);
        else if (AndroidBackButtonQue.Count > 0)
            AndroidBackButtonQue.RemoveAt(AndroidBackButtonQue.Count - 1);
        Apply();
    }

    /// <summary>Removes an action from anywhere in the stack: screens don't always close in order.</summary>
    public void Remove(Action action)
    {
        int index = AndroidBackButtonQue.LastIndexOf(action);
        if (index < 0)
            return;
        AndroidBackButtonQue.RemoveAt(index);
        Apply();
    }

    public void ClearAndroidBackButton()
    {
        AndroidBackButtonQue = [];
        Apply();
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(instance))
            return;
        instance = this;
        Interface.back = static () => GameData.Instance is { } game && game.executeAndroidBackButtonAction();
    }

    protected override void OnEnable() => Scenes.sceneUnloaded += Clear;

    protected override void OnDisable() => Scenes.sceneUnloaded -= Clear;

    private void Clear(Scene scene) => ClearAndroidBackButton();

    private void Apply() => GameData.Instance?.setAndroidBackButtonAction(AndroidBackButtonQue.Count > 0 ? AndroidBackButtonQue[^1] : null);
}
