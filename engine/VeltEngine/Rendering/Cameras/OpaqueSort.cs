/*
 * Choices for Camera.OpaqueSort, which starts as Default because that is 0.
 */
namespace VeltEngine;

public enum OpaqueSort { Default, FrontToBack, NoDistance }
