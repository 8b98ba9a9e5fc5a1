using Grimsquad.Combat;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// A supply box that opens once the player has stayed in its ring for a moment. The ring drains while he is away. The content counts as
/// soon as the box opens; the rest is animation, after which the box stands open and empty, like one that was found in an earlier play of
/// the mission.
/// </summary>
public sealed class CampaignDropBox : Component, IEntity
{
    /// <summary>True once a card was drawn for one of the map's boxes. No other box may hold one.</summary>
    public static bool cardAlreadyChosen => IsCardChosen.value;

    private const float ToldWithin = 11, StillToldWithin = 14;
    private const float LootStaysWithin = 3;

    /// <summary>The distances at which its ring appears, and at which it opens: the ring's radius.</summary>
    private const float ShownWithin = 3, OpensWithin = 2;
    private const float RingDelay = 0.2f, RingSeconds = 0.35f;
    private const float LidSeconds = 0.9f, LootSeconds = 1, LeastLootSeconds = 0.6f,
        LeavingSeconds = 0.7f, GlowSeconds = 0.6f, LootHeight = 1;
    private const int CoinsForNoCard = 500;

    private static readonly SceneValue<bool> IsCardChosen = new();
    private static readonly Color CoinText = new(1, 0.92f, 0.016f), GemText = new(0, 1, 1);

    public DropBoxItem dropBoxItem = new(DropBoxItemType.Coin, -1);

    /// <summary>In seconds.</summary>
    public float timeToOpen = 1;

    /// <summary>Fills while the box opens.</summary>
    public GroundRing progressRing = null!;

    /// <summary>Pulses until the loot is taken. For a card it has the colour of its rarity.</summary>
    public ScalePulse glow = null!;

    /// <summary>The models of the loot, of which one is shown.</summary>
    public SceneObject coinItem = null!, gemItem = null!, randomCardItem = null!;

    /// <summary>Draws the card on the loot's model.</summary>
    public Action<SceneObject, Skill>? drawCard;

    private static GameData game => GameData.Instance;

    /// <summary>True if it was found, now or in an earlier play.</summary>
    public bool isOpen { get; private set; }

    private SceneObject _loot = null!;
    private Skill? _card;
    private int boxIndex;
    private float progressTime;
    private bool _isRingShown;

    /// <summary>Prepares a box of the map.</summary>
    /// <param name="index">The box's index on the map, from 0 to 7.</param>
    /// <param name="isCustomMap">The level's author has set the content; otherwise it is drawn.</param>
    public void Initialize(int index, bool isCustomMap)
    {
        var run = game.run;
        boxIndex = index;
        _loot = coinItem;
        if (run.kind.remembersBoxes && game.stars.HasBox(run.activeLevel, index, uploadsNew: true))
        {
            isOpen = true;
            game.setSessionBoxObtained(index);
            Get<Animator>()?.Play("Open", phase: 1);
            progressRing.enabled = false;
            SceneObject.Destroy(glow.sceneObject);
            return;
        }
        bool isCardFree = !cardAlreadyChosen && Skill.All.Values.Any(static card => !card.IsLocked() && !card.AreAllTokensFound());
        if (!isCustomMap || dropBoxItem.ItemCount < 0 || dropBoxItem.DropBoxItemType == DropBoxItemType.RandomCard && !isCardFree)
        {
            dropBoxItem = DropBoxItem.Draw(run.difficultyLevel, index, isCardFree);
            IsCardChosen.value |= dropBoxItem.DropBoxItemType == DropBoxItemType.RandomCard;
        }
        if (dropBoxItem.DropBoxItemType == DropBoxItemType.EventTicket)
            dropBoxItem = dropBoxItem with { DropBoxItemType = DropBoxItemType.Gem };
        if (dropBoxItem.DropBoxItemType == DropBoxItemType.RandomCard)
            ChooseCard();
        _loot = dropBoxItem.DropBoxItemType switch { DropBoxItemType.Coin => coinItem,
            DropBoxItemType.Gem => gemItem, _ => randomCardItem };
    }

    // Data in level files

    public byte[] SerializeEntityObject() => dropBoxItem.ToBytes(timeToOpen);

    public void DeserializeEntityObject(byte[] data)
    {
        if (DropBoxItem.TryRead(data, out var item, ref timeToOpen))
        {
            dropBoxItem = item;
            return;
        }
        Debug.LogWarning($"A supply box of the level is left out: its {data.Length} bytes are no content.");
        sceneObject.SetActive(false);
    }

    protected override void Awake()
    {
        (progressRing.radius, progressRing.share) = (0, 0);
        foreach (var item in (ReadOnlySpan<SceneObject>)[coinItem, gemItem, randomCardItem])
            item.SetActive(false);
    }

    protected override void Start() => Fight.leader?.Get<Hints>()?.Add(
        new("BOX_NEAR", () => !game.hasFoundBoxes && Waits(ToldWithin))
        {
            isTrue = () => Waits(StillToldWithin), isFollowed = () => isOpen,
        });

    protected override void Update()
    {
        if (isOpen || LevelController.Instance is not { gameRunning: true, player: not null })
            return;
        if (!_isRingShown && IsPlayerNear(ShownWithin))
        {
            _isRingShown = true;
            ScaleRing(OpensWithin, RingSeconds, Ease.OutBack);
        }
        bool isInRing = IsPlayerNear(OpensWithin);
        progressTime = Math.Max(0, progressTime + (isInRing ? Time.delta : -Time.delta));
        progressRing.share = timeToOpen > 0 ? Math.Min(1, progressTime / timeToOpen) : 1;
        if (isInRing && progressTime >= timeToOpen) // levels can have boxes that take no time
            OpenUp();
    }

    /// <summary>Whether the player sees the box and can still open it.</summary>
    private bool Waits(float within) => !isOpen && isInPicture && IsPlayerNear(within);

    private bool isInPicture => Camera.main?.WorldToScreen(transform.position) is { X: > 0, Y: > 0 } place
        && place.X < Screen.width && place.Y < Screen.height;

    private void OpenUp()
    {
        isOpen = true;
        game.setSessionBoxObtained(boxIndex);
        if (_card != null)
            game.run.tally.cardKind = _card;
        var currency = dropBoxItem.DropBoxItemType switch
        {
            DropBoxItemType.Coin => GameCurrency.COINS,
            DropBoxItemType.Gem => GameCurrency.GEMS,
            _ => GameCurrency.CARDS,
        };
        game.recordCollectible(currency, dropBoxItem.ItemCount, CoinsSources.BOX);

        Get<Animator>()?.Play("Open");
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_BOSS_CHEST_OPEN, transform.position);
        ScaleRing(0, 0.4f, Ease.OutQuad).OnComplete(() => progressRing.enabled = false);
        StartRoutine(ShowLoot());
    }

    private IEnumerator<Wait?> ShowLoot()
    {
        yield return Wait.Seconds(LidSeconds);
        var loot = _loot.transform;
        var (scale, place) = (loot.localScale, loot.localPosition);
        _loot.SetActive(true);
        loot.localScale = Vector3.Zero;
        loot.TweenScale(scale, 0.4f).SetEase(Ease.OutBack);
        loot.TweenLocalPosition(place + new Vector3(0, LootHeight, 0), 0.5f).SetEase(Ease.OutCubic);
        for (float left = LootSeconds; left > 0 && (left > LootSeconds - LeastLootSeconds || IsPlayerNear(LootStaysWithin));
            left -= Time.delta)
        {
            loot.Turn(180 * Time.delta);
            yield return null;
        }
        PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)?.Get<FloatingTextDisplayer>()?.ShowText(
            transform.position + new Vector3(0, 1.5f, 0), $"+{dropBoxItem.ItemCount}", TextColor(), true, floatingTime: 0.75f, punchScale: 2);
        glow.enabled = false;
        glow.transform.TweenScale(0, GlowSeconds).SetEase(Ease.InOutBack);
        loot.TweenTurn(new Vector3(0, 480, 0), LeavingSeconds);
        loot.TweenScale(0, LeavingSeconds).SetEase(Ease.InOutBack).OnComplete(() => _loot.SetActive(false));
    }

    private Tween ScaleRing(float to, float seconds, Ease ease)
    {
        Tweens.Kill(this);
        return Tween.Float(progressRing.radius, to, seconds, radius => progressRing.radius = radius).SetDelay(RingDelay).SetEase(ease)
            .SetTarget(this);
    }

    private bool IsPlayerNear(float within) =>
        Fight.leader is { } player && Vector3.Distance(player.transform.position, transform.position) < within;

    private Color TextColor() => dropBoxItem.DropBoxItemType switch
    {
        DropBoxItemType.Coin => CoinText,
        DropBoxItemType.Gem => GemText,
        _ when _card!.UpgradePrices == RarityIds.GALACTIC => Color.White,
        _ => RarityColor(),
    };

    private Color RarityColor() => Look.Rarities[(int)_card!.UpgradePrices];

    /// <summary>
    /// Draws a card, weighted by the tokens that are missing for its next level. Without missing tokens the box holds coins.
    /// </summary>
    private void ChooseCard()
    {
        List<Skill> cards = [.. Skill.All.Values.Where(static card => !card.IsLocked() && !card.AreAllTokensFound())];
        if (cards.Count == 0)
        {
            dropBoxItem = new(DropBoxItemType.Coin, CoinsForNoCard);
            return;
        }
        int left = new Generator((int)Utils.getSystemTimestamp())
            .Range(0, Math.Max(1, cards.Sum(static card => card.GetMissingTokensForCurrentLevel())));
        _card = cards.Find(card => (left -= card.GetMissingTokensForCurrentLevel()) < 0) ?? cards[0];
        dropBoxItem = dropBoxItem with { ItemCount = Math.Min(dropBoxItem.ItemCount, _card.GetAmountOfMissingTokens()) };
        if (_card.UpgradePrices != RarityIds.GALACTIC)
            glow.Get<MeshRenderer>()?.tint = RarityColor();
        randomCardItem.GetInChildren<MeshRenderer>(includeInactive: true)!.tint = RarityColor();
        drawCard?.Invoke(randomCardItem, _card);
    }
}
