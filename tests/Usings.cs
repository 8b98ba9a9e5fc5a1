// The world is one per process, so tests run one after the other. Those that need no world of their own name another collection.
[assembly: CollectionBehavior(CollectionBehavior.CollectionPerAssembly)]
