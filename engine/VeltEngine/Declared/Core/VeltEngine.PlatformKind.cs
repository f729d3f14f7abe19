/*
 * Platform identifiers, numbered from 0 in order, so inserting one shifts those after it.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public enum PlatformKind { WindowsPlayer, WindowsEditor, MacEditor, Android, IPhone }
