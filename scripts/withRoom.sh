# Runs a program as the server runs: with room for long answers. A list of thousands takes some 30 MB for a moment. Given
# back to the system at once and asked for again by the next list, they cost more time than the list itself. Either
# setting alone does not help: with the second one only, more is given back at a time.
export MALLOC_MMAP_THRESHOLD_=33554432 MALLOC_TRIM_THRESHOLD_=268435456 # These two belong together, and count on Linux.
# Files are read in these threads. Passwords that are tried and hosts that are looked up take up to five of them.
export UV_THREADPOOL_SIZE=8
exec tsx --max-semi-space-size=64 "$@"
