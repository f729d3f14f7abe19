/*
 * Decides whether line breaks are kept and whether Return submits.
 */
namespace VeltEngine.UI;

public enum LineType { SingleLine = 0, MultiLineSubmit = 1, MultiLineNewline = 2 }
