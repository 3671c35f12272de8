Console.WriteLine("Jentri");
