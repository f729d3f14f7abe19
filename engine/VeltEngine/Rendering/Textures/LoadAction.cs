/*
 * Says whether a target's earlier content is kept, cleared or dispensable.
 */
namespace VeltEngine;

public enum LoadAction { Load, Clear, DontCare }
