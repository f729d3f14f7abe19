/*
 * Tells how a task stands; once it is complete, the outcome is fixed.
 */
namespace VeltEngine;

public enum VeltTaskStatus { Pending, Succeeded, Faulted, Canceled }
