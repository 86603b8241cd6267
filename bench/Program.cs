using BenchmarkDotNet.Running;

// For example: dotnet run -c Release --project bench -- --filter '*Script*'
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
