/*
 * The order matters: EngineConsole compares with Error to decide on gathering a stack.
 */
namespace VeltEngine;

public enum LogKind { Log, Warning, Error, Exception }
