/*
 * Puts a soldier into one of four still poses and hangs modelled hands on his forearms. Take picks
 * a ready-made animation graph by the posture's number and adds the hands, whose meshes are built
 * on first use and then shared. The stances are plain data from StanceOf, turned into graphs once,
 * when the class is initialised.
 */
namespace Grimsquad.Content;

/// <summary>A pose after a mission.</summary>
public enum Posture { Triumph, Contentment, Relief, Defeat }

/// <summary>Poses of the leader after a mission, for pictures that show him from close by.</summary>
public static class Postures
{
    private static readonly Color Glove = Color.Hex("6E4A3C"), Finger = Color.Hex("8A6150");

    private static readonly Lazy<Mesh> Fist = Hand(thumb: false), ThumbUp = Hand(thumb: true);

    /// <summary>
    /// Take uses the enum's number as the index, so the values of Posture must stay contiguous from
    /// 0. Each clip has the same stance at 0 and 1, which keeps the figure still.
    /// </summary>
    private static readonly AnimationGraph[] Graphs = Array.ConvertAll(Enum.GetValues<Posture>(), static posture =>
        AnimationGraph.Of(Stance.Clip($"{posture}", 1, (0, StanceOf(posture)), (1, StanceOf(posture)))));

    /// <summary>Puts a squad member into a pose, and gives him detailed hands.</summary>
    public static void Take(SceneObject soldier, Posture posture)
    {
        // The soldier must already have an Animator, otherwise this throws.
        soldier.Get<Animator>()!.graph = Graphs[(int)posture];
        AddHand(soldier, Bones.LeftForearm, posture == Posture.Contentment ? ThumbUp : Fist);
        AddHand(soldier, Bones.RightForearm, Fist);
    }

    /// <summary>
    /// The offset moves the hand from the elbow, where the forearm turns, down to the wrist.
    /// </summary>
    private static void AddHand(SceneObject soldier, int limb, Lazy<Mesh> shape) =>
        Cast.Hang(soldier, "Hand", limb, new Vector3(0, -0.37f, 0)).Add<MeshRenderer>(hand => hand.mesh = shape.Value);

    /// <summary>
    /// The last case serves Defeat, but would also catch a newly added posture without a case of
    /// its own.
    /// </summary>
    private static Stance StanceOf(Posture posture) => posture switch
    {
        // The weapon raised above the head, the other fist clenched
        Posture.Triumph => new()
        {
            body = new(0, -0.03f, 0), hips = new(0, 0.1f, 0), chest = new(-0.12f, 0.1f, 0.06f), head = new(-0.25f, 0.1f, 0),
            rightArm = new(-2.5f, 0, 0.5f), rightElbow = 0.6f, weapon = new(0.7f, 0, 0),
            leftArm = new(-0.9f, 0, -0.55f), leftElbow = 2, feet = (new(-0.22f, 0, 0.08f), new(0.22f, 0, -0.06f)),
        },
        // Thumb up
        Posture.Contentment => new()
        {
            body = new(0, -0.03f, 0), hips = new(0, 0.15f, 0), chest = new(0, -0.1f, 0), head = new(0.02f, 0.05f, -0.1f),
            leftArm = new(-0.75f, 0, -0.35f), leftElbow = 1.1f, rightArm = new(-0.1f, 0, 0.25f),
            rightElbow = 0.3f, weapon = new(0.3f, 0, 0),
            feet = (new(-0.16f, 0, 0.12f), new(0.17f, 0, -0.1f)),
        },
        // Bent forward, one hand on the knee
        Posture.Relief => new()
        {
            body = new(0, -0.16f, -0.08f), hips = new(0.35f, 0.1f, 0), chest = new(0.35f, 0.1f, 0), head = new(-0.4f, 0, 0.08f),
            leftArm = new(-1.05f, 0, 0.12f), leftElbow = 0.2f, rightArm = new(-0.35f, 0, 0.25f),
            rightElbow = 0.2f, weapon = new(0.5f, 0, 0),
            feet = (new(-0.2f, 0, 0.2f), new(0.2f, 0, -0.18f)),
        },
        // On one knee
        _ => new()
        {
            body = new(0, -0.46f, 0), hips = new(0.15f, 0.1f, 0), chest = new(0.4f, 0, 0), head = new(0.1f, 0, 0.1f),
            leftArm = new(-0.95f, 0, 0.15f), leftElbow = 0.5f, rightArm = new(-0.2f, 0, 0.3f), rightElbow = 0.2f, weapon = new(0.6f, 0, 0),
            feet = (new(-0.16f, 0, 0.3f), new(0.16f, 0.06f, -0.34f)),
        },
    };

    /// <summary>A hand, seen from the wrist: curled fingers, with the thumb across them or up.</summary>
    private static Lazy<Mesh> Hand(bool thumb) => new(() => MeshBuilder.Make(hand =>
    {
        hand.Box(-0.065f, -0.13f, -0.085f, 0.065f, 0.04f, 0.085f, Glove, bevel: 0.02f, hasBottom: true);
        for (int i = 0; i < 4; i++)
        {
            // The fingers are centred at 0.063, 0.021, -0.021 and -0.063. Each is 0.038 wide,
            // which leaves gaps of 0.004 and keeps the row within the palm's 0.085 to either side.
            float z = 0.063f - i * 0.042f;
            hand.Box(0.045f, -0.155f, z - 0.019f, 0.095f, -0.05f, z + 0.019f, Finger, hasBottom: true);
            hand.Box(-0.05f, -0.17f, z - 0.019f, 0.08f, -0.12f, z + 0.019f, Finger.Times(1.1f), hasBottom: true);
        }
        // The raised thumb runs along z, which points up once the forearm is lifted level ahead,
        // as in Contentment. The other one lies slanted over the fingers.
        if (thumb)
            hand.Bar(new Vector3(0, -0.05f, 0.07f), new Vector3(-0.005f, -0.045f, 0.22f), 0.055f, Finger, 0.045f);
        else
            hand.Bar(new Vector3(0.02f, -0.03f, 0.09f), new Vector3(0.09f, -0.12f, 0.055f), 0.045f, Finger, 0.04f);
    }));
}
