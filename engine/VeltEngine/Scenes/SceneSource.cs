namespace VeltEngine;

/// <summary>
/// Makes the objects of a scene that some bundle holds: sleeping roots that belong to no scene yet, made on the main thread.
/// Null for a name it does not know.
/// </summary>
delegate VeltTask<Scenode[]>? SceneSource(string name);
