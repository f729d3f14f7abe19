/*
 * Marks any program element as reserved; it carries no data.
 */
namespace Weftwright.Timeline;

[AttributeUsage(AttributeTargets.All)]
public sealed class ReservedAttribute : Attribute;
