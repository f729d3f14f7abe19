/*
 * Tells the layout how to treat text that exceeds its area.
 */
namespace VeltEngine.Sdft;

public enum Overflow { Overflow, Ellipsis, Truncate }
