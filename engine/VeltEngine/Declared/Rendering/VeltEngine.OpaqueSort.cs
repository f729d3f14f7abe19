/*
 * Ordering choice for opaque draws; Default is the zero value.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum OpaqueSort { Default, FrontToBack, NoDistance }
