namespace Grimsquad.Platform;

internal enum ContactKind { CollisionEnter, CollisionStay, TriggerEnter, TriggerStay, TriggerExit }

/// <summary>Notifies components, after a physics step, of what their colliders touched in it.</summary>
internal static class Contacts
{
    private readonly record struct Contact(
        ContactKind kind, Collider a, Collider b, int sessionA, int sessionB, Vector3 point, Vector3 normal)
    {
        public bool isGoodForA => a.session == sessionA && a.isRunning;
        public bool isGoodForB => b.session == sessionB && b.isRunning;
    }

    private static readonly List<Contact> Found = [];

    /// <summary>Triggers are found in a fixed order, solid contacts are not.</summary>
    private static readonly Comparison<Contact> ById =
        static (x, y) => x.a.id != y.a.id ? x.a.id.CompareTo(y.a.id) : x.b.id.CompareTo(y.b.id);

    /// <param name="normal">Points from a to b.</param>
    public static void Add(ContactKind kind, Collider a, Collider b, Vector3 point = default, Vector3 normal = default) =>
        Add(kind, a, b, a.session, b.session, point, normal);

    /// <summary>Records the start or end of a contact that began in the given sessions of the two colliders.</summary>
    public static void Add(ContactKind kind, Collider a, Collider b, int sessionA,
        int sessionB, Vector3 point = default, Vector3 normal = default) =>
        Found.Add(new Contact(kind, a, b, sessionA, sessionB, point, normal));

    /// <summary>Whether a component on the collider's object or body listens to contacts.</summary>
    public static bool IsHeard(Collider collider) =>
        Listens(collider.sceneObject) || collider.owner != null && Listens(collider.owner.sceneObject);

    /// <summary>
    /// Notifies the listeners. A collider that was disabled in the meantime, for example by an earlier contact, is skipped on both sides.
    /// All components of an object receive the same contact, even if the first of them destroys it.
    /// </summary>
    public static void Tell()
    {
        for (int i = 0; i < Found.Count; i++)
        {
            var contact = Found[i];
            if (contact.kind != ContactKind.TriggerExit && !(contact.isGoodForA && contact.isGoodForB))
            {
                if (contact.kind == ContactKind.TriggerEnter)
                    Triggers.Forget(contact.a, contact.b);
                continue;
            }
            if (contact.isGoodForA)
                Tell(contact.kind, contact.a, new Collision(contact.b, contact.point, -contact.normal));
            if (contact.isGoodForB)
                Tell(contact.kind, contact.b, new Collision(contact.a, contact.point, contact.normal));
        }
        Found.Clear();
    }

    public static void Sort() => Found.Sort(ById);

    public static void Clear() => Found.Clear();

    private static bool Listens(SceneObject sceneObject)
    {
        foreach (var component in sceneObject.components)
        {
            if (component.kind.hasContacts)
                return true;
        }
        return false;
    }

    private static void Tell(ContactKind kind, Collider collider, in Collision collision)
    {
        var bodyObject = collider.owner?.sceneObject;
        Tell(kind, collider.sceneObject, collision);
        if (bodyObject != null && bodyObject != collider.sceneObject && bodyObject.activeInHierarchy)
            Tell(kind, bodyObject, collision);
    }

    private static void Tell(ContactKind kind, SceneObject sceneObject, in Collision collision)
    {
        var components = sceneObject.components;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.kind.hasContacts || component.life != Component.Life.Awake)
                continue;
            try
            {
                switch (kind)
                {
                    case ContactKind.CollisionEnter: component.OnCollisionEnter(collision); break;
                    case ContactKind.CollisionStay: component.OnCollisionStay(collision); break;
                    case ContactKind.TriggerEnter: component.OnTriggerEnter(collision.collider); break;
                    case ContactKind.TriggerStay: component.OnTriggerStay(collision.collider); break;
                    case ContactKind.TriggerExit: component.OnTriggerExit(collision.collider); break;
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
    }
}
