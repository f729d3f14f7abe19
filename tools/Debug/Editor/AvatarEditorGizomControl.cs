using VeltEngine;

/// <summary>Marks bodies that editors take apart.</summary>
public sealed class AvatarEditorGizomControl : VeltBehaviour;
