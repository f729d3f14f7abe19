namespace DAraz;

/// <summary>Marks values that must not outlive the call that made them.</summary>
[AttributeUsage(AttributeTargets.Struct)]
public sealed class TempStructAttribute : Attribute;
