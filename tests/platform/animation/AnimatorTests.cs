/*
 * Tests an Animator on a bare body. Make builds the body from a Figure, an Animator with the given
 * graph and a Listener, and the clips come mostly from Lift, which turns only the head. A test
 * then sets parameters, runs frames of the world and reads the result in three places: the
 * animator's current state, the figure's pose and the list of calls that the Listener heard. The
 * calls are written down in the order they arrive, so the expected lists check order and number
 * together.
 */
namespace Grimsquad.Tests;

public sealed class AnimatorTests : WorldFixture
{
    /// <summary>
    /// Shared by several tests as the resting state. It loops, so it never ends by itself, and its
    /// turn of 0 leaves the head straight.
    /// </summary>
    private static readonly Clip Idle = Lift("idle", 0, loops: true);

    private sealed class Listener : Component
    {
        /// <summary>
        /// One entry for each call, oldest first. Tests compare the whole list, so an extra or
        /// repeated call fails them as well.
        /// </summary>
        public readonly List<string> heard = [];

        /// <summary>
        /// Clips find these methods by name, as in Call(0.4f, "Strike"), so renaming one breaks its
        /// clip without a compile error. Together they cover a private method, a public one, a text
        /// argument and a ClipCall.
        /// </summary>
        private void Strike() => heard.Add("strike");
        public void Done() => heard.Add("done");
        public void Say(string text) => heard.Add(text);
        public void Foot(ClipCall call) => heard.Add($"foot {call.weight}");
    }

    /// <summary>A clip that holds the head turned by a fixed angle.</summary>
    private static Clip Lift(string name, float turn, float seconds = 1, bool loops = false) => new(name, seconds, _ =>
    {
        var pose = Pose.Rest;
        pose.turns[Bones.Head] = Quaternion.CreateFromAxisAngle(Vector3.UnitX, turn);
        return pose;
    }, loops);

    /// <summary>
    /// The Listener is on the same object as the Animator, which is where the clips' calls arrive.
    /// The graph is set in the callback of Add, while the object is still being made.
    /// </summary>
    private static (Animator animator, Listener listener, Figure figure) Make(AnimationGraph graph)
    {
        var body = new SceneObject("Body", made =>
        {
            made.Add<Figure>();
            made.Add<Animator>(animator => animator.graph = graph);
            made.Add<Listener>();
        });
        return (body.Get<Animator>()!, body.Get<Listener>()!, body.Get<Figure>()!);
    }

    /// <summary>
    /// Three states on one layer. The trigger "Attack" leads from idle to attack, which returns to
    /// idle when its clip ends, while "Stunned" takes over from any state for as long as it is set.
    /// AttackSpeed scales only the attack: at 1 it takes one second, with the strike at 0.4 of the
    /// clip.
    /// </summary>
    private static AnimationGraph Fighter() => new(graph =>
    {
        graph.Set("AttackSpeed", 1);
        var body = graph.AddLayer("Base");
        var idle = body.Add("idle", Idle);
        var attack = body.Add("attack", Lift("attack", 0.5f).Call(0.4f, "Strike").CallAtEnd("Done"), speedBy: "AttackSpeed");
        var stunned = body.Add("stunned", Lift("stunned", 1, loops: true));
        idle.To(attack).When("Attack");
        attack.Then(idle);
        body.FromAny(stunned).When("Stunned");
        stunned.To(idle).Unless("Stunned");
    });

    [Theory]
    [InlineData(0.25f)] // several steps of the walk in each frame
    [InlineData(1 / 60f)]
    [InlineData(0.1f)] // frames that end right on a step
    public void ALoopMakesEachOfItsCallsOnceAtAnyFrameRate(float frame)
    {
        // The position of a call is a fraction of the clip, not a time: 0.5 of this 0.1 second
        // walk is 0.05 seconds. Ten seconds hold 100 rounds with two calls each, so about 200 are
        // expected, with a little room for the calls at either end.
        var walk = Lift("walk", 0, 0.1f, loops: true).Call(0, "Say", "left").Call(0.5f, "Say", "right");
        var (_, listener, _) = Make(AnimationGraph.Of(walk));
        int frames = (int)MathF.Round(10 / frame);
        RunFrames(frames, frame);
        Assert.InRange(listener.heard.Count, 199, 202);
        for (int i = 0; i < listener.heard.Count; i++)
            Assert.Equal(i % 2 == 0 ? "left" : "right", listener.heard[i]);
    }

    /// <summary>
    /// At speed 10 the one-second attack takes 0.1 seconds, half of one 0.2 second frame. The
    /// strike and the end both fall inside that frame and must still be heard, in their order.
    /// </summary>
    [Fact]
    public void AClipsCallsAreMadeEvenIfItEndsWithinOneFrame()
    {
        var (animator, listener, _) = Make(Fighter());
        animator.SetFloat("AttackSpeed", 10);
        animator.SetTrigger("Attack");
        RunFrames(3, 0.2f);
        Assert.Equal(["strike", "done"], listener.heard);
        Assert.Equal("idle", animator.currentState);
        Assert.False(animator.GetBool("attack"));
    }

    /// <summary>
    /// The stun comes 0.2 seconds into the attack, before the strike at 0.4. The strike is
    /// therefore never heard, but the call at the end still is, so that a listener can rely on it
    /// to clean up after an attack.
    /// </summary>
    [Fact]
    public void AnInterruptedAttackStillEnds()
    {
        var (animator, listener, _) = Make(Fighter());
        animator.SetTrigger("Attack");
        RunSeconds(0.2f);
        animator.SetBool("Stunned", true);
        RunSeconds(0.2f);
        Assert.Equal("stunned", animator.currentState);
        animator.SetBool("Stunned", false);
        RunSeconds(1);
        Assert.Equal("idle", animator.currentState);
        Assert.Equal(["done"], listener.heard);
    }

    /// <summary>
    /// "Down" stays set for half a second while the fall plays, yet "fall" is heard once, so a flag
    /// that stays set doesn't restart its own state. The second "Hit" arrives 0.1 seconds into a
    /// one-second clip and does restart it.
    /// </summary>
    [Fact]
    public void AFlagStartsATransitionOnceAndATriggerEachTime()
    {
        var (animator, listener, _) = Make(new AnimationGraph(graph =>
        {
            var body = graph.AddLayer("Base");
            body.Add("idle", Idle);
            body.FromAny(body.Add("fall", Lift("fall", 0).Call(0, "Say", "fall"))).When("Down");
            body.FromAny(body.Add("hit", Lift("hit", 0).Call(0, "Say", "hit"))).When("Hit");
        }));
        animator.SetBool("Down", true);
        RunSeconds(0.5f);
        animator.SetBool("Down", false);
        animator.SetTrigger("Hit");
        RunSeconds(0.1f);
        animator.SetTrigger("Hit");
        RunSeconds(0.1f);
        Assert.Equal(["fall", "hit", "hit"], listener.heard);
    }

    /// <summary>
    /// Switching only the component off and on keeps the state. Deactivating the whole object, as a
    /// pool does, resets the state and the parameters: AttackSpeed goes from 3 back to the 1 that
    /// the graph sets.
    /// </summary>
    [Fact]
    public void APooledAnimatorStartsInItsFirstState()
    {
        var (animator, _, _) = Make(Fighter());
        animator.SetTrigger("Attack");
        RunSeconds(0.3f);
        animator.enabled = false;
        animator.enabled = true;
        Assert.Equal("attack", animator.currentState);
        animator.SetFloat("AttackSpeed", 3);
        animator.sceneObject.SetActive(false);
        animator.sceneObject.SetActive(true);
        Assert.Equal("idle", animator.currentState);
        Assert.Equal(1, animator.GetFloat("AttackSpeed"));
    }

    [Fact]
    public void ALayerMovesItsLimbsByItsWeight()
    {
        var (animator, _, figure) = Make(new AnimationGraph(graph =>
        {
            graph.AddLayer("Base").Add("low", Lift("low", 0.2f, loops: true));
            // This layer covers only the legs, so its turn of 1 must not reach the head. The next
            // one covers the head, but starts with weight 0.
            graph.AddLayer("Legs", Limbs.Legs).Add("high", Lift("high", 1, loops: true));
            graph.AddLayer("Look", Limbs.Head, weight: 0).Add("high", Lift("high", 1, loops: true));
        }));
        // A quaternion around X holds the sine of half the angle in its X part, so this gives back
        // the angle. It works only while all turns of the head are around X.
        float Turn() => 2 * MathF.Asin(figure.pose.turns[Bones.Head].X);
        RunFrames(1);
        Assert.Equal(0.2f, Turn(), 3);
        animator.SetLayerWeight("Look", 0.5f);
        RunFrames(1);
        // Half of the way from 0.2 to 1: 0.2 + 0.5 * 0.8 = 0.6.
        Assert.Equal(0.6f, Turn(), 3);
        figure.Bend(Bones.Head, Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.3f));
        // The bend comes on top of the layers, 0.6 + 0.3. After two frames it is still 0.9 and not
        // 1.2, so it doesn't pile up from frame to frame.
        RunFrames(2);
        Assert.Equal(0.9f, Turn(), 3);
    }

    [Fact]
    public void ClipsPlayByName()
    {
        // The call is at half of the 0.5 second clip and takes a ClipCall, whose weight is 1 here
        // because nothing is blended with the clip at that moment.
        var (animator, listener, _) = Make(AnimationGraph.Of(Idle, Lift("open", 0, 0.5f).Call(0.5f, "Foot")));
        Assert.Equal(0.5f, animator.GetSeconds("open"));
        Assert.False(animator.IsPlaying("open"));
        animator.Play("open");
        // True at once, before a frame has run.
        Assert.True(animator.IsPlaying("open"));
        RunSeconds(0.6f);
        Assert.False(animator.IsPlaying("open"));
        Assert.Equal(["foot 1"], listener.heard);
    }

    /// <summary>
    /// The five clips each say their own name once in the second that is run. Hearing exactly one
    /// name shows that only one clip makes its calls, even where the movement lies between two
    /// directions, as with -0.4 and -0.1.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0, "ahead")]
    [InlineData(0, 0.5f, "right")]
    [InlineData(0, -0.5f, "left")]
    [InlineData(-0.4f, -0.1f, "back")]
    [InlineData(-0.1f, -0.4f, "right")] // going back, one steers the other way
    [InlineData(0.1f, 0.1f, "standing")]
    public void TheStepsMatchTheDirectionOfMovement(float ahead, float aside, string way)
    {
        Clip Says(string name) => Lift(name, 0, loops: true).Call(0.5f, "Say", name);
        var (animator, listener, _) = Make(new AnimationGraph(graph => graph.AddLayer("Base").Add("move",
            new Directions("Forward", "Turn", 0.5f, Says("standing"), Says("ahead"), Says("right"), Says("back"), Says("left")))));
        animator.SetFloat("Forward", ahead);
        animator.SetFloat("Turn", aside);
        RunSeconds(1);
        Assert.Equal([way], listener.heard);
    }

    [Fact]
    public void AnAttachedObjectFollowsItsLimb()
    {
        var raised = new Clip("raised", 1, _ =>
        {
            var pose = Pose.Rest;
            pose.turns[Bones.RightUpperArm] = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -MathF.PI / 2);
            return pose;
        });
        var joints = new Vector3[Bones.Count];
        // With scale 2 the shoulder is at (0.6, 3, 0) from the body and the forearm hangs 1 below
        // it. Raising the arm by a quarter turn points that 1 ahead, and heading 90 turns ahead to
        // +x and right to -z: (10 + 1, 3, -0.6).
        joints[Bones.RightUpperArm] = new Vector3(0.3f, 1.5f, 0);
        joints[Bones.RightForearm] = new Vector3(0, -0.5f, 0);
        SceneObject hand = null!;
        _ = new SceneObject("Body", made =>
        {
            made.transform.localPosition = new Vector3(10, 0, 0);
            made.transform.heading = 90;
            made.Add<Figure>(figure => figure.model = new FigureModel("arm", new Mesh([], []), joints) { scale = 2 });
            made.Add<Animator>(animator => animator.graph = AnimationGraph.Of(raised));
            hand = made.AddChild("Hand", child => child.Add<LimbAnchor>(anchor => anchor.limb = Bones.RightForearm));
        });
        RunFrames(1);
        // The arm points where the body looks, along x; its shoulder is on the body's right, towards smaller z.
        Assert.True(Vector3.Distance(new Vector3(11, 3, -0.6f), hand.transform.position) < 0.001f, $"{hand.transform.position}");
        // The hand turns with the limb too: its down side points along the arm.
        Assert.True(Vector3.Distance(Vector3.UnitX, -hand.transform.up) < 0.001f);
    }
}
