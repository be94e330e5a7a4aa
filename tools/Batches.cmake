# batch_sources(RESULT folder...) gives the sources below the folders, joined into a few files that include them.
# Most of a small file's time goes into its headers, and a batch reads those once.
#
# A batch never reaches beyond one folder, so a new file changes only batches of its own folder, and a file-local
# name has to be unique only there.
set(BATCH_SIZE 12 CACHE STRING "Sources compiled together; 1 shows a missing #include")

function(batch_sources result)
  list(TRANSFORM ARGN APPEND "/*.cpp" OUTPUT_VARIABLE patterns)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${patterns})
  list(TRANSFORM sources REPLACE "/[^/]*$" "" OUTPUT_VARIABLE folders)
  list(REMOVE_DUPLICATES folders)

  set(batches)
  foreach(folder ${folders})
    set(files ${sources})
    list(FILTER files INCLUDE REGEX "^${folder}/[^/]*$")
    list(TRANSFORM files REPLACE "(.+)" "#include \"\\1\"\n")
    list(LENGTH files count)
    math(EXPR batchCount "(${count} + ${BATCH_SIZE} - 1) / ${BATCH_SIZE}")
    math(EXPR size "(${count} + ${batchCount} - 1) / ${batchCount}")
    math(EXPR last "${count} - 1")
    foreach(first RANGE 0 ${last} ${size})
      list(SUBLIST files ${first} ${size} includes)
      list(JOIN includes "" text)
      set(batch ${CMAKE_BINARY_DIR}/batches/${folder}-${first}.cpp)
      file(CONFIGURE OUTPUT ${batch} CONTENT "${text}")
      list(APPEND batches ${batch})
    endforeach()
  endforeach()
  set(${result} ${batches} PARENT_SCOPE)
endfunction()
