/// <summary>A thing that is being enhanced until a time on the clock of the program's run.</summary>
public sealed class ForgingStuff(Equipment forginStuff, long leftTime_ms, long overallTime_ms)
{
    public Equipment stuff { get; } = forginStuff;
    public double endTime { get; } = Project.Current.Loop.RealNow + leftTime_ms / 1000.0;
    public double duration { get; } = overallTime_ms / 1000.0;

    public double timeLeft => Math.Max(0, endTime - Project.Current.Loop.RealNow);
    public double Progress => duration > 0 ? Math.Clamp(1 - timeLeft / duration, 0, 1) : 1;
}
