using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The objective items that the player carries, and how many he can.</summary>
public sealed class CarriedItemsHandler : Component
{
    /// <summary>The place of the counter on the canvas, beside the goods on board.</summary>
    public const float Left = 732, Width = 176, Height = 60;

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

    /// <summary>Shows the number of carried items and the maximum, whenever the player carries any.</summary>
    public void Show(Sign goods)
    {
        _isShown = true;
        _plate ??= Fight.Instance!.unitDisplays!.AddPlate("Carried items", Place.TopLeft(Left, 32, Width, Height), plate =>
        {
            plate.Add<SeenThrough>();
            _picture = plate.AddIcon(goods.solid, Place.TopLeft(8, 6, 48, 48));
            _text = plate.AddText("", Lettering.Label, Place.TopLeft(64, 20));
            plate.AddText(Localizer.text("COUNTER_CARRIED"), Lettering.Tag, Place.TopLeft(64, 44, Width - 76), Look.Soft);
        });
        _picture.sprite = goods.solid;
        UpdateText();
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
        _plate.SetActive(_isShown && _carriedItems.Count > 0);
        _text.text = CanCarryMoreItems ? $"{_carriedItems.Count}/{_totalNumberOfItems}" : Localizer.text("CARRIES_ALL");
        Punch();
    }

    private void Punch()
    {
        Tweens.Complete(_text.transform);
        _text.transform.PunchScale(new Vector3(0.5f), 0.25f, 1).SetEase(Ease.OutExpo);
    }
}
