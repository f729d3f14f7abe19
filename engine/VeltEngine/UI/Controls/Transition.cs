/*
 * Offers four choices with written-out numbers, so reordering the names changes no stored value.
 */
namespace VeltEngine.UI;

public enum Transition { None = 0, ColorTint = 1, SpriteSwap = 2, Animation = 3 }
