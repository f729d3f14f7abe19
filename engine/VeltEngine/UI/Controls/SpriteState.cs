namespace VeltEngine.UI;

public struct SpriteState { public Sprite? Highlighted, Pressed, Selected, Disabled; }
