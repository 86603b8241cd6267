// The engine's world is one per process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
