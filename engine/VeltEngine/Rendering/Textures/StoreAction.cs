/*
 * Says whether a target's content must be kept after drawing.
 */
namespace VeltEngine;

public enum StoreAction { Store, DontCare }
