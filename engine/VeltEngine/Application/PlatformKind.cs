/*
 * Values for Application.Platform, which returns WindowsPlayer whatever system the program runs
 * on.
 */
namespace VeltEngine;

public enum PlatformKind { WindowsPlayer, WindowsEditor, MacEditor, Android, IPhone }
