namespace VeltEngine;

public sealed class WaitForEndOfFrame;
