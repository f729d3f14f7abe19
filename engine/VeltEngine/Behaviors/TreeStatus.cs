/*
 * Inactive comes first, so it is a new task's Result.
 */
namespace VeltEngine.Behaviors;

public enum TreeStatus { Inactive, Failure, Success, Running }
