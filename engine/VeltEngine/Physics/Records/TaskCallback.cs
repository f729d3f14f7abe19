namespace ZPhysx;

/// <summary>Runs a task of a step, on whatever thread.</summary>
public delegate void TaskCallback(nint task);
