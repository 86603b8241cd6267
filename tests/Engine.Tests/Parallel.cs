// The engine has one world per process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
