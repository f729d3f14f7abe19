/*
 * Chooses whether ScrollRect ignores the edges, springs back to them or stops at them.
 */
namespace VeltEngine.UI;

public enum MovementType { Unrestricted = 0, Elastic = 1, Clamped = 2 }
