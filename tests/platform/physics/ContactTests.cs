/*
 * Checks which contact and trigger calls components get when colliders meet in a running world.
 * The helpers build an object with one collider and a Witness, which writes each call into its
 * list as a word and the other object's name. A test moves objects or lets them fall, runs frames
 * so that the world can notice, and then compares the lists of one or both sides. Calls arrive
 * only while frames run, so an assertion straight after a move would still see the old list.
 */
namespace Grimsquad.Tests;

public sealed class ContactTests : WorldFixture
{
    /// <summary>Records its object's contacts; can remove the object at the first one, like a bullet.</summary>
    private sealed class Witness : Component
    {
        /// <summary>
        /// Holds one line per call in the order of arrival. Lines for lasting contact begin with
        /// "still" or "stay", and their number depends on how many steps ran.
        /// </summary>
        public List<string> told = [];
        public bool leaves;
        public Collision last;

        protected override void OnCollisionEnter(Collision contact)
        {
            last = contact;
            Note("hit", contact.collider);
        }

        protected override void OnCollisionStay(Collision contact) => told.Add("still " + contact.sceneObject.name);
        protected override void OnTriggerEnter(Collider other) => Note("enter", other);
        protected override void OnTriggerStay(Collider other) => told.Add("stay " + other.name);
        protected override void OnTriggerExit(Collider other) => told.Add("exit " + other.name);

        /// <summary>
        /// Drops "still" and "stay" by their common first letters, so that exact comparisons don't
        /// depend on the frame count. A new kind of line that begins with "st" would vanish here as
        /// well.
        /// </summary>
        public IEnumerable<string> changes => told.Where(line => !line.StartsWith("st"));

        private void Note(string what, Collider other)
        {
            // The line is written before the object is switched off, so the contact that ends a
            // bullet's flight is still on record.
            told.Add($"{what} {other.name}");
            if (leaves)
                sceneObject.SetActive(false);
        }
    }

    [Fact]
    public void BothSidesAreToldOfACollisionAndThenOfItsDuration()
    {
        var ground = Thing<BoxCollider>("Ground", Vector3.Zero, box => box.size = new(10, 1, 10));
        // The body and one witness sit on the parent, the collider and the other witness on the
        // child. Both witnesses must hear of the ground, while the ground is told of the child
        // that has the collider.
        var crate = new SceneObject("Crate", crate =>
        {
            crate.transform.position = new(0, 1.2f, 0);
            crate.Add<Body>();
            crate.Add<Witness>(witness => witness.enabled = false); // disabled components are told of contacts, too
            crate.AddChild("Part", part =>
            {
                part.Add<BoxCollider>();
                part.Add<Witness>();
            });
        });
        RunSeconds(1);
        var part = crate.transform[0].sceneObject.Get<Witness>()!;
        Assert.Equal(["hit Part"], ground.changes);
        Assert.Equal(["hit Ground"], part.changes);
        Assert.Equal(["hit Ground"], crate.Get<Witness>()!.changes);
        Assert.True(part.told.Count > 10);
        // The normal points towards the one who is told: up for the crate's part that lies on the
        // ground, down for the ground beneath it.
        Assert.True(part.last.normal.Y > 0.99f && ground.last.normal.Y < -0.99f);
        // The ground is 1 high and centred at 0, so the surfaces meet at its top, at 0.5.
        Assert.Equal(0.5f, part.last.point.Y, 0.1f);
    }

    [Fact]
    public void AnObjectIsToldOfTheWallThatItBouncesOff()
    {
        Thing<BoxCollider>("Wall", Vector3.Zero, box => box.size = new(10, 10, 0.1f));
        var grenade = Thing<SphereCollider>("Grenade", new(0, 0, -5), sphere => sphere.radius = 0.1f);
        // At 50 units a second the grenade's centre would cross the 0.1 thick wall in 2 ms, so
        // looking for overlaps only at the end of longer steps could miss it. It needs about 0.1 s
        // to get there.
        grenade.sceneObject.Add<Body>(body => body.velocity = new(0, 0, 50));
        RunSeconds(0.2f);
        Assert.Equal(["hit Wall"], grenade.changes);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATriggerReportsWhoEntersAndLeaves(bool hasBody)
    {
        var zone = Thing<BoxCollider>("Zone", Vector3.Zero, box => box.isTrigger = true);
        Thing<BoxCollider>("House", Vector3.Zero); // a static object in the zone isn't reported
        var walker = Thing<CapsuleCollider>("Walker", new(-3, 0, 0));
        if (hasBody)
            walker.sceneObject.Add<Body>(body => body.isKinematic = true);
        // The first walk ends in the middle of the zone, at 0, and the second beyond it, at 3. The
        // third comes back to the middle, so that the walker is switched off while inside.
        Walk(walker, 3);
        Assert.Equal(["enter Walker"], zone.changes);
        Assert.Equal(["enter Zone"], walker.changes);
        Assert.Contains("stay Walker", zone.told);
        Walk(walker, 3);
        Assert.Equal(["enter Walker", "exit Walker"], zone.changes);

        Walk(walker, -3);
        walker.sceneObject.SetActive(false);
        RunFrames(2);
        Assert.Equal(["enter Walker", "exit Walker", "enter Walker", "exit Walker"], zone.changes);
        Assert.Equal("enter Zone", walker.changes.Last()); // a disabled object gets no call
        walker.sceneObject.SetActive(true);
        RunFrames(3);
        Assert.Equal("enter Walker", zone.changes.Last());
    }

    [Fact]
    public void AFastBulletHitsOnlyTheFirstTarget()
    {
        // The farther target is created first, so the right result can't come from the order of
        // creation.
        var second = Thing<CapsuleCollider>("Second", new(0, 0, 6));
        var first = Thing<CapsuleCollider>("First", new(0, 0, 4));
        var bullet = Bullet(new(0, 0, 0));
        bullet.leaves = true;
        Fly(bullet, 12);
        Assert.Equal(["enter First"], bullet.told);
        // Only the first line counts here, because the target may also be told that the bullet
        // left when it was switched off.
        Assert.Equal(["enter Bullet"], first.changes.Take(1));
        Assert.Empty(second.told);

        // The pool reuses the bullet. Its move from the old position must not count as flight.
        bullet.told.Clear();
        // The bullet stopped at 12, and the straight way back to 5 leads through the second target
        // at 6. The new place is free: the targets' sides are at 4.5 and 5.5, and the bullet's
        // radius is 0.1.
        bullet.transform.position = new(0, 0, 5);
        bullet.sceneObject.SetActive(true);
        RunFrames(2);
        Assert.Empty(bullet.told);
        Fly(bullet, 12);
        Assert.Equal(["enter Second"], bullet.told);
    }

    [Fact]
    public void ABulletThatPiercesMeetsAllInOrder()
    {
        for (int i = 3; i > 0; i--)
            Thing<CapsuleCollider>($"{i}", new(0, 0, i * 2));
        var bullet = Bullet(Vector3.Zero);
        Fly(bullet, 12);
        RunFrames(3);
        // Sorting by a bool puts false first and keeps the order within equal keys. So entries
        // come before exits, each group in its order of arrival, and how the two interleave isn't
        // checked.
        Assert.Equal(["enter 1", "enter 2", "enter 3", "exit 1", "exit 2", "exit 3"], bullet.changes.OrderBy(line => line[..2] == "ex"));
        Assert.Equal(6, bullet.changes.Count());
    }

    [Fact]
    public void ABulletThatLeavesABodyDoesntEnterItAgain()
    {
        var body = Thing<BoxCollider>("Body", new(0, 0, 2));
        var bullet = Bullet(Vector3.Zero);
        // The body is touched from 1.4 to 2.6, counting the bullet's radius. The stops are 0.6,
        // 1.2, 1.8, 2.4, 3 and so on: the third flight enters, the fourth stays inside, and the
        // fifth starts inside and leaves. That last one must not count as another entry.
        for (int i = 0; i < 8; i++)
            Fly(bullet, 0.6f);
        Assert.Equal(["enter Body", "exit Body"], bullet.changes);
        Assert.Equal(["enter Bullet", "exit Bullet"], body.changes);
    }

    private static Witness Thing<T>(string name, Vector3 position,
        Action<T>? configure = null) where T : Collider, new() => new SceneObject(name, thing =>
    {
        thing.transform.position = position;
        thing.Add(configure);
        thing.Add<Witness>();
    }).Get<Witness>()!;

    private static Witness Bullet(Vector3 position)
    {
        var bullet = Thing<SphereCollider>("Bullet", position, sphere => (sphere.radius, sphere.isTrigger) = (0.1f, true));
        bullet.sceneObject.Add<Body>(body => body.isKinematic = true);
        // These frames let the world see the bullet at its starting place, so that the next change
        // of position counts as flight from there.
        RunFrames(2);
        return bullet;
    }

    private static void Walk(Witness walker, float distance)
    {
        // Small steps, 0.05 a frame for a distance of 3, let the walker be seen inside the zone on
        // many frames, which the "stay" lines need.
        for (int i = 0; i < 60; i++)
        {
            walker.transform.position += new Vector3(distance / 60, 0, 0);
            RunFrames(1);
        }
    }

    /// <summary>In a single frame.</summary>
    private static void Fly(Witness bullet, float distance)
    {
        // The whole distance is covered by one change of position, so whatever lies between is
        // found only if the path itself is searched.
        bullet.transform.position += new Vector3(0, 0, distance);
        RunFrames(2);
    }
}
