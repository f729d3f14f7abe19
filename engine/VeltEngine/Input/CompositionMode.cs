/*
 * On keeps text input running in Input even while no text field takes typing.
 */
namespace VeltEngine;

public enum CompositionMode { Auto = 0, On = 1, Off = 2 }
