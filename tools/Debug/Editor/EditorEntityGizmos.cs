using VeltEngine;

/// <summary>Marks entities that editors draw something around.</summary>
public sealed class EditorEntityGizmos : VeltBehaviour;
