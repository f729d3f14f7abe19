namespace VeltEngine.Platform;

/// <summary>Takes every call and gives another of its kind.</summary>
class EmptyObject;
