/*
 * Names the pointer's lock states; None is the default and what EngineHost.Start sets.
 */
namespace VeltEngine;

public enum CursorLock { None = 0, Locked = 1, Confined = 2 }
