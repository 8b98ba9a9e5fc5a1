namespace Grimsquad.Combat;

/// <summary>
/// The magazine of the player's gun. Each burst uses a segment. After some seconds without a shot, segments are refilled one by one from
/// the reserve. The total includes those in the magazine.
/// </summary>
public sealed partial class AmmoHandler : Component, IMagazine
{
    private static readonly int IsReloadingHash = Animator.Hash("isReloading");

    /// <summary>The key that reloads. With the blade in hand, it takes the gun first.</summary>
    public const Key ReloadKey = Key.R;

    private const float ShortestReload = 0.1f;

    public HealthHandler? healthHandler;
    public Animator? playerAnimator;

    /// <summary>Seconds before the end of a reload at which the reloading animation ends.</summary>
    public float reloadEndAnimationTime;

    private WeaponSpecs weaponSpecs = null!;

    /// <summary>Takes a found weapon away after its last burst. Null while the player holds his own.</summary>
    private Action? _whenSpent;

    /// <summary>Ammunition of the player's own gun while he has another one.</summary>
    private int? _ownAmmo;
    private int segmentsLeft, totalSegmentsLeft;
    private bool isInitialized;

    /// <summary>Time when the segment of the last burst is used up. The pause before a reload begins then.</summary>
    private float burnSegmentTime;

    /// <summary>
    /// Whether the player has asked for a full magazine. The reload begins right after the current burst, and the trigger waits for it.
    /// </summary>
    public bool isAskedFor { get; private set; }

    /// <summary>Start of the current segment's refill, and the time when the reloading animation ends.</summary>
    private float _refillStart, _handsReturn;
    private int _toRefill;

    private static GameData game => GameData.Instance;

    /// <summary>Whether a burst is using up its segment. Both end in the same frame, or an empty gun would begin another burst.</summary>
    private bool isBurning => !SteadyRate.IsDue(burnSegmentTime);

    /// <summary>Whether the last segment has been used up.</summary>
    public bool IsMagEmpty => isInitialized && segmentsLeft == 0 && !isBurning;

    /// <summary>Whether the player knows that the magazine is empty.</summary>
    public bool SentMagEmptyMessage { get; private set; }

    public bool IsReloading
    {
        get;
        private set
        {
            field = value;
            playerAnimator?.SetBool(IsReloadingHash, value);
        }
    }

    /// <summary>Refilled share of the current segment, from 0 to 1.</summary>
    private float refilledSegment => Math.Clamp((Time.now - _refillStart) / weaponSpecs.perSegmentReloadTime, 0, 1);

    /// <summary>Filled share of the magazine during a reload and just before it, from 0 to 1.</summary>
    public float? refilled => IsReloading ? (segmentsLeft + refilledSegment) / weaponSpecs.maxSegmentsAtATime
        : isAboutToReload ? (float)segmentsLeft / weaponSpecs.maxSegmentsAtATime : null;

    // What the gun asks

    bool IMagazine.isEmpty => IsMagEmpty;
    bool IMagazine.isReloading => IsReloading;
    int IMagazine.burstNumber => GetConsequentShotNumber();
    void IMagazine.BeginBurst(float start) => BurnOneSegment(start);
    bool IMagazine.TryLoad() => !IsMagEmpty;
    void IMagazine.TakePellet() { } // the burst has used a segment

    /// <summary>Whether it has shots and isn't being reloaded.</summary>
    public bool isReady => !IsMagEmpty && !IsReloading;

    /// <summary>Segments that are in the magazine, and those that fit into it.</summary>
    public (int left, int of) load => isInitialized ? (segmentsLeft, weaponSpecs.maxSegmentsAtATime) : default;

    /// <summary>Whether no ammunition is left and none comes back by itself.</summary>
    public bool isSpent => !weaponSpecs.unlimitedAmmo && totalSegmentsLeft < 1;

    /// <summary>Whether the player holds a found weapon, which is never reloaded.</summary>
    public bool isFound => _whenSpent != null;

    private bool isDead => healthHandler?.isDead() == true;

    [ExternalOnly] public int GetTotalAmmoSegments() => totalSegmentsLeft;

    /// <summary>Number of the current burst, counted from a full magazine.</summary>
    public int GetConsequentShotNumber() => weaponSpecs.maxSegmentsAtATime - segmentsLeft;

    /// <summary>Fills the magazine for a weapon. Later calls do nothing, unless they tell how much ammunition is left.</summary>
    public void Initialization(WeaponSpecs record, int? left = null)
    {
        if (isInitialized && left == null)
            return;
        isInitialized = true;
        weaponSpecs = record;
        totalSegmentsLeft = left ?? record.initialAmmo;
        segmentsLeft = record.unlimitedAmmo ? record.maxSegmentsAtATime : Math.Min(record.maxSegmentsAtATime, totalSegmentsLeft);
        SentMagEmptyMessage = IsReloading = isAskedFor = false;
        burnSegmentTime = MathF.Min(burnSegmentTime, Time.now);
        _blinkStart = -1;
        bool isSheriff = game.Player.selectedCharacterId == CharacterIds.CHARACTER_SHOTGUN_SHERIFF;
        ammoBar?.SetSegments(record.maxSegmentsAtATime, isSheriff ? SheriffRed : null);
        ShowSegments();
    }

    /// <summary>Switches to a found weapon with a full magazine, or back to the player's own with its old ammunition.</summary>
    /// <returns>False for the first weapon of a mission.</returns>
    public bool Exchange(WeaponSpecs record, bool isOwn)
    {
        if (!isInitialized)
            return false;
        _whenSpent = null;
        _standingNote = "";
        int own = _ownAmmo ?? totalSegmentsLeft;
        _ownAmmo = isOwn ? null : own;
        Initialization(record, isOwn ? own : record.initialAmmo);
        TakeBack();
        return true;
    }

    /// <summary>Marks the weapon in hand as a found one.</summary>
    /// <param name="note">What the display says while the player holds it.</param>
    /// <param name="whenSpent">Runs once when its last burst has been fired.</param>
    public void MarkAsFound(string note, Action whenSpent) => (_standingNote, _whenSpent) = (note, whenSpent);

    /// <summary>Uses one segment. Interrupts a reload, and a partly refilled segment is lost.</summary>
    /// <param name="burstStart">Start time of the burst.</param>
    public void BurnOneSegment(float burstStart)
    {
        interruptReloading();
        TakeBack();
        segmentsLeft = Math.Clamp(segmentsLeft - 1, 0, weaponSpecs.maxSegmentsAtATime - 1);
        if (!weaponSpecs.unlimitedAmmo)
            totalSegmentsLeft = Math.Max(0, totalSegmentsLeft - 1);
        burnSegmentTime = burstStart + weaponSpecs.fireBurstTime;
    }

    /// <summary>Adds ammunition to the weapon in hand, or to the player's own if he will get that back.</summary>
    /// <returns>False if the magazine was full.</returns>
    public bool GiveAmmo(int amount)
    {
        if (_ownAmmo != null && isFound)
        {
            _ownAmmo += amount;
        }
        else if (!weaponSpecs.unlimitedAmmo)
        {
            totalSegmentsLeft += amount;
        }
        else
        {
            if (segmentsLeft >= weaponSpecs.maxSegmentsAtATime)
                return false;
            FillAtOnce(amount);
            _blinkStart = Time.now;
        }
        if (IsReloading && (_toRefill = missing) == 0)
            FinishReload();
        return true;
    }

    /// <summary>Adds the number of segments in the text, or fills up the reserve.</summary>
    public void consoleAddAmmo(string args) =>
        GiveAmmo(int.TryParse(args, out int amount) ? amount : weaponSpecs.initialAmmo - totalSegmentsLeft);

    public void interruptReloading()
    {
        isAskedFor = false;
        if (IsReloading)
            IsReloading = false;
    }

    protected override void Awake()
    {
        _textColor = ammoText?.color ?? Color.White;
        _textSize = ammoText?.size ?? 0;
        if (Get<PlayerController>() is not { } player)
            return;
        player.PlayerEnabled += () => enabled = true;
        player.PlayerDisabled += FinishIfWon;
    }

    protected override void OnEnable() => burnSegmentTime = Time.now;

    protected override void OnDisable() => Interrupt();

    protected override void Update()
    {
        if (!isInitialized)
            return;
        if (isDead)
            Interrupt();
        else if (Fight.Instance is { gameRunning: true } && !Interface.isTyping && KeyMap.WasPressed(ReloadKey))
            AskForReload();
        if (IsReloading)
            Refill();
        else
            ReloadIfQuiet();
        ShowSegments();
        Blink();
        Warn();
        ShowMessages();
        if (_whenSpent is { } end && isSpent && !isBurning)
            end();
    }

    /// <summary>Completes the reload and all animations after a victory.</summary>
    private void FinishIfWon()
    {
        if (Fight.Instance is not { isWon: true })
            return;
        if (IsReloading)
            FillAtOnce(_toRefill);
        ShowSegments();
        ammoBar?.Blink(reloadBlinkColor, 0);
        _blinkStart = -1;
        EndWarning();
        enabled = false;
    }

    /// <summary>Ends a burst's use of its segment, and a reload.</summary>
    private void Interrupt()
    {
        burnSegmentTime = MathF.Min(burnSegmentTime, Time.now);
        interruptReloading();
    }

    /// <summary>The number of segments that can be refilled.</summary>
    private int missing
    {
        get
        {
            int free = weaponSpecs.maxSegmentsAtATime - segmentsLeft;
            return weaponSpecs.unlimitedAmmo ? free : Math.Min(free, totalSegmentsLeft - segmentsLeft);
        }
    }

    /// <summary>Fills the magazine as soon as possible, or says why that can't be done.</summary>
    public void AskForReload()
    {
        if (Get<PlayerShootingHandler>() is { warmUp: not null } gun)
        {
            gun.ReloadEarly();
        }
        else if (missing > 0)
        {
            isAskedFor = true;
        }
        else if (segmentsLeft == weaponSpecs.maxSegmentsAtATime)
        {
            _blinkStart = Time.now;
            Say("GUN_IS_FULL");
        }
        else
        {
            AnimateZeroAmmo();
            Say("GUN_HAS_NO_RESERVE");
        }
    }

    private void ReloadIfQuiet()
    {
        int missing = this.missing;
        if (missing < 1 || isDead)
            return;
        if (Cheats.reloadCheat)
        {
            FillAtOnce(missing);
            return;
        }
        float pause = isAskedFor ? 0 : segmentsLeft > 0 ? weaponSpecs.timeToStartReloading : weaponSpecs.timeToStartReloadingOnEmptyMag;
        if (Time.now - burnSegmentTime < pause)
            return;
        SentMagEmptyMessage = false;
        IsReloading = true;
        (_toRefill, _refillStart) = (missing, Time.now);
        Get<WeaponAudioHandler>()?.PlaySegmentIn();
        _handsReturn = Time.now + MathF.Max(ShortestReload, missing * weaponSpecs.perSegmentReloadTime - reloadEndAnimationTime);
        if (segmentsLeft == 0)
            game.run.tally.emptiedClips++;
    }

    private void FillAtOnce(int segments)
    {
        segmentsLeft = Math.Min(segmentsLeft + segments, weaponSpecs.maxSegmentsAtATime);
        SentMagEmptyMessage = false;
        TakeBack();
        isAskedFor &= missing > 0; // else the trigger would wait for a reload that never begins
    }

    private void Refill()
    {
        if (Time.now >= _handsReturn)
            playerAnimator?.SetBool(IsReloadingHash, false);
        if (refilledSegment < 1)
            return;
        segmentsLeft = Math.Min(segmentsLeft + 1, weaponSpecs.maxSegmentsAtATime);
        _refillStart += weaponSpecs.perSegmentReloadTime;
        EndWarning();
        if (--_toRefill > 0)
        {
            Get<WeaponAudioHandler>()?.PlaySegmentIn();
            return;
        }
        FinishReload();
    }

    private void FinishReload()
    {
        Get<WeaponAudioHandler>()?.PlayReady();
        IsReloading = isAskedFor = false;
        _blinkStart = Time.now;
        Say("WEAPON_RELOADED");
    }
}
