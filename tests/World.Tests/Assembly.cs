// Managers, archetypes and tables are known to the whole process, so there is one world at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
