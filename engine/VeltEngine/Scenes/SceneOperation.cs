namespace VeltEngine;

public sealed class SceneOperation : AsyncOperation;
