Console.WriteLine("Quorvane");
