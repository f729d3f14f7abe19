/*
 * What happens to a target's contents on bind; Load is zero.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum LoadAction { Load, Clear, DontCare }
