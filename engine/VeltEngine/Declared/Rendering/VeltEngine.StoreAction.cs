/*
 * Whether a target's contents are kept after rendering; Store is zero.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum StoreAction { Store, DontCare }
