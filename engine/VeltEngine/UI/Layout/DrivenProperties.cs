/*
 * Bit flags: Position 1 and Size 2 together make All 3.
 */
namespace VeltEngine.UI;

[Flags] public enum DrivenProperties { None = 0, Position = 1, Size = 2, All = 3 }
