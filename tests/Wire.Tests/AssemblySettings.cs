// The engine and its network thread are one per process: tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
