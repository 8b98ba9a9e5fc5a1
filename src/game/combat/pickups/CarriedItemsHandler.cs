using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The objective items that the player carries, and how many he can.</summary>
public sealed class CarriedItemsHandler : Component
{
    /// <summary>The width of a counter of goods. This one stands on the line beside the goods on board.</summary>
    public const float Width = 190;

    private const float Left = 690;

    private const float WarningPause = 0.25f, JumpHeight = 2;

    private readonly List<SceneObject> _carriedItems = [];
    private int _totalNumberOfItems;
    private bool _isShown;
    private SceneObject? _plate;
    private Text _text = null!;
    private Image _picture = null!;
    private float _lastTimeMarkFullCapWasRunned = float.MinValue;

    public int GetCurrentNumberOfItems() => _carriedItems.Count;
    public bool CanCarryMoreItems => _carriedItems.Count < _totalNumberOfItems;

    public void SetTotalNumberOfItems(int count) => _totalNumberOfItems = count;

    public void AddItem(SceneObject item)
    {
        if (!CanCarryMoreItems)
            return;
        _carriedItems.Add(item);
        UpdateText();
    }

    /// <summary>Throws the last item to a place where it disappears.</summary>
    public void RemoveSingleItemAndFlyItToTarget(Vector3 target, float seconds)
    {
        if (_carriedItems.Count == 0)
            return;
        var item = _carriedItems[^1];
        _carriedItems.RemoveAt(_carriedItems.Count - 1);
        UpdateText();
        item.Get<CollectHandler>()!.enabled = false;
        item.GetInChildren<GroundRing>(includeInactive: true)?.enabled = false; // it can't be picked up again
        item.SetActive(true);
        item.transform.position = transform.position + Vector3.UnitY;
        item.transform.TweenJump(target, JumpHeight, seconds).OnComplete(() =>
        {
            AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_ITEM_COLLECT, target);
            SceneObject.Destroy(item);
        });
    }

    /// <summary>Shows the number of carried items and the maximum, also while the player has none.</summary>
    public void Show(IconSet goods)
    {
        _isShown = true;
        _plate ??= Fight.Instance!.displays.canvas!.AddPlate("Carried items", FreePart.OnLine(Left, Width), plate =>
        {
            plate.Add<GlassyPlate>();
            (_picture, _text) = AddGoods(plate, goods, Localizer.text("COUNTER_CARRIED"));
        });
        _picture.sprite = goods.solid;
        UpdateText();
    }

    /// <summary>Adds the contents of a counter on the line: what is counted, how many, and where they are.</summary>
    public static (Image picture, Text count) AddGoods(SceneObject plate, IconSet goods, string note)
    {
        const float Lower = FreePart.Overhang / 2, Count = 50, CountWidth = 48, Note = 114; // the count grows for a moment
        plate.AddText(note, Lettering.Tag, Place.Left(Note, Lower, Width - Note - 8));
        return (plate.AddIcon(goods.solid, Place.Left(8, Lower, 36, 36)),
            plate.AddText("", Lettering.Label.At(26), Place.Left(Count, Lower, CountWidth)));
    }

    public void Hide()
    {
        _isShown = false;
        _plate?.SetActive(false);
    }

    /// <summary>Shows that the player can't carry more.</summary>
    public void MarkFullCapacity()
    {
        if (_plate == null || Time.now < _lastTimeMarkFullCapWasRunned + WarningPause)
            return;
        _lastTimeMarkFullCapWasRunned = Time.now;
        Tweens.Complete(this);
        Tween.Color(Look.Brick, Look.Bone, 0.5f, color => _text.color = color).SetEase(Ease.InExpo).SetTarget(this);
        Punch();
    }

    private void UpdateText()
    {
        if (_plate == null)
            return;
        _plate.SetActive(_isShown);
        _text.text = CanCarryMoreItems ? $"{_carriedItems.Count} / {_totalNumberOfItems}" : Localizer.text("CARRIES_ALL");
        Punch();
    }

    private void Punch()
    {
        Tweens.Complete(_text.transform);
        _text.transform.PunchScale(new Vector3(0.5f), 0.25f, 1).SetEase(Ease.OutExpo);
    }
}
