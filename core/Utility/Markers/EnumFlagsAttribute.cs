namespace Orvex;

/// <summary>Marks enumeration fields that are edited as a mask of several choices.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumFlagsAttribute : Attribute;
