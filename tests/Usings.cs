// The world is one per process, so its tests run one after the other.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
