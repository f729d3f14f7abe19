namespace VeltEngine.Behaviors;

/// <summary>Does something.</summary>
public abstract class ActionTask : TreeTask;
