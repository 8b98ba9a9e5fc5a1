/*
 * Pins down when components are woken, enabled, started, updated and destroyed, and how scenes,
 * parents and faults affect that. Witness components write each phase to one shared list, and the
 * tests compare that list with the expected sequence after loading scenes, switching objects or
 * running frames. Frames of 0.001 are too short for a fixed step, which keeps "fixed" out of those
 * sequences. Other small components run given callbacks, throw, or overload a phase's name.
 */
namespace Grimsquad.Tests.Objects;

public class LifecycleTests : WorldFixture
{
    private static readonly List<string> Events = [];

    /// <summary>
    /// The list is static, and the test framework makes a new instance for each test, so clearing
    /// here keeps tests from seeing each other's events.
    /// </summary>
    public LifecycleTests() => Events.Clear();

    private class Witness : Component
    {
        /// <summary>
        /// Set in the callback given to Add, which runs before Awake, so even the first event
        /// carries it.
        /// </summary>
        public string id = "";

        protected override void Awake() => Note("awake");
        protected override void OnEnable() => Note("enable");
        protected override void Start() => Note("start");
        protected override void FixedUpdate() => Note("fixed");
        protected override void Update() => Note("update");
        protected override void LateUpdate() => Note("late");
        protected override void OnDisable() => Note("disable");
        protected override void OnDestroy() => Note("destroy");

        private void Note(string what) => Events.Add($"{id} {what}");
    }

    /// <summary>
    /// A lower order goes first; components without the attribute come after this one.
    /// </summary>
    [Order(-10)]
    private sealed class EarlyWitness : Witness;

    [Fact]
    public void AFrameRunsItsPhasesInOrder()
    {
        Scenes.Add("Test", () =>
        {
            // Made before "Early" on purpose: the expected sequence can then only come from the
            // order attribute, not from creation.
            new SceneObject("Late", o => o.Add<Witness>(w => w.id = "b"));
            new SceneObject("Early", o => o.Add<EarlyWitness>(w => w.id = "a"));
        });
        Scenes.sceneLoaded += _ => Events.Add("loaded");
        Scenes.Load("Test");
        // Long enough for exactly one fixed step, so each phase appears once.
        World.Frame(0.02f, () => Events.Add("draw"));

        Assert.Equal(
        [
            "a awake", "a enable", "b awake", "b enable", "loaded", "a start", "b start", "a fixed", "b fixed",
            "a update", "b update", "a late", "b late", "draw",
        ], Events);
    }

    /// <summary>
    /// After WakeAtOnce, objects made so far are awake, and later ones wake as they are made. So
    /// "c" wakes before the builder ends, though its order equals that of "a". Starting still waits
    /// for the whole scene and sorts again: a, c, then b.
    /// </summary>
    [Fact]
    public void ASceneCanWakeItsObjectsWhileItIsBuilt()
    {
        Scenes.Add("Test", () =>
        {
            new SceneObject("Late", o => o.Add<Witness>(w => w.id = "b"));
            new SceneObject("Early", o => o.Add<EarlyWitness>(w => w.id = "a"));
            Scenes.WakeAtOnce();
            new SceneObject("Next", o => o.Add<EarlyWitness>(w => w.id = "c"));
            Events.Add("built");
        });
        Scenes.Load("Test");
        World.Frame(0.001f);
        // Six wakings and enablings, "built" and three starts make ten; the updates after them are
        // of no interest here.
        Assert.Equal(["a awake", "a enable", "b awake", "b enable", "c awake", "c enable", "built", "a start", "c start", "b start"],
            Events.Take(10));
    }

    [Fact]
    public void ComponentsOfEqualOrderWakeInSequence()
    {
        new SceneObject("Crowd", crowd =>
        {
            // Enough equal entries to expose an unstable sort, which can leave a short list in
            // sequence by chance.
            for (int i = 0; i < 40; i++)
                crowd.Add<Witness>(w => w.id = $"{i}");
            crowd.Add<EarlyWitness>(w => w.id = "a");
            crowd.Add<EarlyWitness>(w => w.id = "b");
        });
        Assert.Equal(["a awake", "b awake", .. Enumerable.Range(0, 40).Select(i => $"{i} awake")],
            Events.Where(line => line.EndsWith("awake")));
    }

    [Fact]
    public void ACopyWakesInsideItsMakingWithItsFieldsSet()
    {
        var template = new Template("Thing", thing => thing.Add<Witness>(w => w.id = "x"));
        var copy = template.Create(new Vector3(1, 2, 3));

        // No frame has run, so waking happens inside Create. A single pair of events also shows
        // that the template itself does not wake.
        Assert.Equal(["x awake", "x enable"], Events);
        Assert.Equal("Thing(Clone)", copy.name);
        Assert.Equal(new Vector3(1, 2, 3), copy.transform.position);
    }

    [Fact]
    public void AnInactiveObjectSleepsUntilItIsFirstSwitchedOn()
    {
        var parent = new SceneObject("Parent", o => o.SetActive(false));
        parent.AddChild("Child", o => o.Add<Witness>(w => w.id = "x"));
        RunFrames(2);
        // Frames alone do not wake a child whose parent is inactive.
        Assert.Empty(Events);

        parent.SetActive(true);
        parent.SetActive(false);
        parent.SetActive(true);
        // Switching acts at once, without a frame. Waking happens on the first activation only,
        // while enabling happens each time.
        Assert.Equal(["x awake", "x enable", "x disable", "x enable"], Events);

        Events.Clear();
        World.Frame(0.001f);
        parent.SetActive(false);
        parent.SetActive(true);
        World.Frame(0.001f);
        // Starting, like waking, happens once: the second frame goes straight to the update.
        Assert.Equal(["x start", "x update", "x late", "x disable", "x enable", "x update", "x late"], Events);
    }

    [Fact]
    public void ADisabledComponentWakesButDoesNotStart()
    {
        // Disabled before it wakes, so Awake runs but OnEnable and Start wait until it is switched
        // on.
        var witness = new SceneObject("Thing").Add<Witness>(w => (w.id, w.enabled) = ("x", false));
        World.Frame(0.001f);
        Assert.Equal(["x awake"], Events);

        witness.enabled = true;
        World.Frame(0.001f);
        Assert.Equal(["x awake", "x enable", "x start", "x update", "x late"], Events);
    }

    /// <summary>
    /// Destroy only marks the object. It still gets Update and LateUpdate in the next frame, and is
    /// taken down before the draw callback, which must already see it as gone.
    /// </summary>
    [Fact]
    public void ADestroyedObjectLastsUntilTheUpdatesAreDoneAndThenCountsAsNone()
    {
        var thing = new SceneObject("Thing");
        var witness = thing.Add<Witness>(w => w.id = "x");
        World.Frame(0.001f);
        Events.Clear();

        SceneObject.Destroy(thing);
        Assert.True(thing.IsAlive());
        World.Frame(0.001f, () => Assert.False(witness.IsAlive()));

        Assert.Equal(["x update", "x late", "x disable", "x destroy"], Events);
        Assert.False(thing.IsAlive());
        Assert.Null(Scenes.Find("Thing"));
    }

    [Fact]
    public void OnlyKeptObjectsOutliveTheirScene()
    {
        // An empty scene will do: loading it is what clears away the old objects.
        Scenes.Add("Test", () => { });
        var kept = new SceneObject("Kept");
        var lost = new SceneObject("Lost");
        kept.SurviveScenes();
        Scenes.Load("Test");
        World.Frame(0.01f);

        Assert.True(kept.IsAlive());
        Assert.False(lost.IsAlive());
        Assert.Same(kept, Scenes.Find("Kept"));
    }

    private sealed class Faulty : Component
    {
        protected override void Update() => throw new InvalidOperationException("broken on purpose");
    }

    [Fact]
    public void AFaultInOneComponentIsReportedAndTheOthersGoOn()
    {
        new SceneObject("Faulty").Add<Faulty>();
        // Made after the faulty one, so its update shows that the frame goes on past the
        // exception.
        new SceneObject("Thing").Add<Witness>(w => w.id = "x");
        World.Frame(0.001f);

        Assert.Contains("x update", Events);
        Assert.Contains("broken on purpose", Assert.Single(errors));
        errors.Clear();
    }

    [Fact]
    public void ReparentingFollowsTheNewParentsActivity()
    {
        var hidden = new SceneObject("Hidden", o => o.SetActive(false));
        var thing = new SceneObject("Thing", o => o.Add<Witness>(w => w.id = "x"));
        thing.transform.position = new Vector3(3, 0, 0);
        hidden.transform.position = new Vector3(1, 0, 0);

        thing.transform.SetParent(hidden.transform);
        Assert.Equal("x disable", Events[^1]);
        // Changing the parent keeps the place in the world: 3 - 1 = 2 relative to the new parent.
        Assert.Equal(new Vector3(2, 0, 0), thing.transform.localPosition);

        thing.transform.SetParent(null);
        Assert.Equal("x enable", Events[^1]);
        Assert.Equal(new Vector3(3, 0, 0), thing.transform.position);
    }

    private sealed class Actor : Component
    {
        /// <summary>
        /// Left null where a test has no use for them, and set in Add's callback in time for Awake.
        /// </summary>
        public Action<Actor>? onAwake, onStart, onDestroy;

        protected override void Awake() => onAwake?.Invoke(this);
        protected override void Start() => onStart?.Invoke(this);
        protected override void OnDestroy() => onDestroy?.Invoke(this);
    }

    /// <summary>
    /// SurviveScenes and SetParent are called while the object is still being built. Both must hold
    /// afterwards: the kept object outlives the load, and the hung one goes down with its parent.
    /// </summary>
    [Fact]
    public void ChangesDuringBuildingAreKept()
    {
        Scenes.Add("Test", () => { });
        var kept = new SceneObject("Kept", o => o.SurviveScenes());
        var parent = new SceneObject("Parent");
        var hung = new SceneObject("Hung", o =>
        {
            o.Add<Witness>(w => w.id = "x");
            o.transform.SetParent(parent.transform);
        });

        List<Witness> witnesses = [];
        Scenes.FindAll(witnesses);
        // Changing the parent in mid-building must not list the component twice.
        Assert.Single(witnesses);
        Scenes.Load("Test");
        World.Frame(0.01f);
        Assert.True(kept.IsAlive());
        Assert.False(hung.IsAlive());
    }

    [Fact]
    public void ASceneThatAsksForTheNextOneStillStarts()
    {
        Scenes.Add("First", () => new SceneObject("First").Add<Actor>(a =>
        {
            // Asks for the next scene while this one is still waking. The request waits for the
            // next frame, so the first scene gets its Start.
            a.onAwake = _ => Scenes.Load("Second");
            a.onStart = _ => Events.Add("first starts");
        }));
        Scenes.Add("Second", () => Events.Add("second is built"));
        Scenes.Load("First");
        RunFrames(1);
        Assert.Equal(["first starts"], Events);
        RunFrames(1);
        Assert.Equal(["first starts", "second is built"], Events);
    }

    [Fact]
    public void AChildCanLeaveAParentThatIsBeingDestroyed()
    {
        var parent = new SceneObject("Parent");
        var (first, second) = (parent.AddChild("First"), parent.AddChild("Second"));
        // Takes two siblings out of the parent while the parent's children are being destroyed.
        // Both must survive, so removing them may not upset the walk over the children.
        parent.AddChild("Third").Add<Actor>(a => a.onDestroy = _ =>
        {
            first.transform.SetParent(null);
            second.transform.SetParent(null);
        });
        SceneObject.Destroy(parent);
        RunFrames(1);
        Assert.True(first.IsAlive() && second.IsAlive());
        Assert.Same(first, Scenes.Find("First"));
    }

    [Fact]
    public void AChildOfAnObjectOfScaleZeroGrowsWithIt()
    {
        var popup = new SceneObject("Popup").transform;
        var thing = new SceneObject("Thing").transform;
        popup.localScale = Vector3.Zero;
        // The child's scale relative to a parent of zero cannot be found by division. It must
        // still come out as one when the parent grows back.
        thing.SetParent(popup);
        popup.localScale = Vector3.One;
        Assert.Equal(Vector3.One, thing.scale);
    }

    private sealed class Overloaded : Component
    {
        public int updates;

        /// <summary>
        /// Two methods share this name, so a lookup by name alone would be ambiguous. The phase is
        /// the one without parameters, and two frames must call it twice.
        /// </summary>
        protected override void Update() => Update(1);
        private void Update(int count) => updates += count;
    }

    [Fact]
    public void AMethodMayShareTheNameOfAPhase()
    {
        var component = new SceneObject("Thing").Add<Overloaded>();
        RunFrames(2);
        Assert.Equal(2, component.updates);
    }
}
